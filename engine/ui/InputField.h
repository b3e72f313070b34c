#pragma once
// A line that the player types into: names, codes, chat. A tap opens the phone's keyboard. Its text is shown
// by its child label "shown", a hint while there is none.

#include "engine/base/Event.h"
#include "engine/input/Input.h"
#include "engine/ui/Touchable.h"

namespace engine {

class Label;

class InputField final : public Touchable {
    COMPONENT(InputField, Touchable)

  public:
    Event<const std::string&> changed;    // with every letter
    Event<const std::string&> submitted;  // by the enter key

    const std::string& Text() const { return text; }
    void Set(std::string to) { Change(std::move(to), true); }
    void SetSilently(std::string to) { Change(std::move(to), false); }
    void SetHint(std::string to);
    void Open();
    void Close();

    void OnStarted() override { Show(); }
    void OnDisabled() override { Close(); }
    void OnReturned() override { changed.EndLife(), submitted.EndLife(); }
    void OnTap(const Touch& touch) override;
    void OnFrame() override;

    int longest = 0;  // code points; 0: any length
    std::string hint;

  private:
    void Type(const std::string& letters);
    void Press(Input::Key key);
    void Change(std::string to, bool tell);
    void Show();

    std::string text;
    Ref<Label> shown;
    Ref<Object> cursor;  // stands before the next letter, blinking
    size_t at = 0;       // the cursor, in code points
    bool typing = false;
    static inline Ref<InputField> open;  // the keyboard has one reader
};

}  // namespace engine
