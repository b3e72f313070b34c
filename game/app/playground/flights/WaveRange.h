#pragma once
// Plays the waves that designers write, one after the other or a whole stage of the endless mode: start it
// with
// --scene waves. build/waves measures them all with it, and takes pictures.

#include <string>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/app/playground/flights/ArenaPilot.h"
#include "game/fight/run/waves/WaveController.h"
#include "game/fight/run/waves/WaveManager.h"

namespace game {

class WaveRange : public Component {
    COMPONENT(WaveRange, Component)
  public:
    struct Entry {
        std::string name;  // "bee 2"
        const WavePatternInfo* pattern;
    };
    std::vector<Entry> All() const;

    void Play(const Entry& entry);
    void PlayStage(int index);
    bool IsOver() const { return !wave && !director; }

    Ref<WaveManager> director;  // while a stage is played
    bool goesOn = true;         // to the next pattern by itself

    void OnStarted() override;
    void OnFrame() override;

  private:
    void Clear();

    int hpLevel = 20, atkLevel = 60;
    Ref<Button> next, stage;
    Ref<Label> title;
    TemplateRef shipGun;
    Ref<ArenaPilot> pilot;

    Ref<WaveController> wave;
    size_t present = 0;
    int presentStage = 0;
};

}  // namespace game
