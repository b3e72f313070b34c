#pragma once
// Every popup is opened here: dialogs, messages, rewards. It puts each above those that are open, keeps their
// list, and closes them all when the scene changes. Popups come from one pool that outlives scenes.
//
//     PopupManager::Instance().CreatePopupMessage(Texts::Of("UI/Notice"), Texts::Of("Mail/Full"));
//     PopupManager::Instance().CreatePopupInfo({.name = "Frillotl", .description = "It likes rain."});

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Hold.h"
#include "engine/base/Request.h"
#include "engine/scene/Component.h"
#include "engine/ui/LayoutGroups.h"
#include "game/shell/popups/IPopupController.h"

namespace engine {
struct Picture;
}

namespace game {

// A question. Buttons without a text say Yes and No.
struct Dialog {
    std::string title, message;
    std::string submit, cancel;
    const Picture* currency = nullptr;  // what agreeing costs stands on the button, in place of a word
    int price = 0;
    std::function<void()> onSubmit, onCancel;
    std::function<void()> onX;  // with it there is a button marked X
    bool xCancels = false;      // the X does what cancel does
    bool hasX = false;          // an X that only closes
    bool hasSubmit = true, hasCancel = true;
    bool staysOpen = false;                    // after submit or cancel
    std::function<std::string()> liveMessage;  // asked again and again for the message
    float liveInterval = 1;
};

// What explains a thing without asking anything. Whatever is empty is left out.
struct InfoBox {
    enum class Alignment { Left, Center, Right };

    std::string name, nameDescription, description;
    std::string youHaveValue;  // how much of it the player has
    std::string note;
    Padding free;  // how much of the screen's edges it keeps away from
    Vec2 size;     // as its text needs it, unless said
    Alignment alignment = Alignment::Left;
};

enum class ItemID : int32_t;
struct EquipmentItemData;
struct PetDetail;
struct PresentedReward;
struct RewardInfo;
struct StackableItemData;
struct WSRewardData;

class PopupManager final : public Component {
    COMPONENT(PopupManager, Component)

  public:
    static PopupManager& Instance();

    void CreatePopupDialog(Dialog dialog);
    // The same for a routine: true for submit, false for any other way out.
    //
    //     if (!co_await PopupManager::Instance().Ask({.message = Texts::Of("UI/QuitGameWarning")}))
    //     co_return;
    Request<bool> Ask(Dialog dialog);
    // A notice with one button, which says OK unless told otherwise.
    void CreatePopupMessage(std::string title, std::string message, std::string button = {},
                            std::function<void()> onSubmit = {});
    // The same without a ribbon: what it is about stands above the message.
    void CreatePopupMessageNoTitle(const std::string& description, const std::string& message,
                                   std::string button = {}, std::function<void()> onSubmit = {});

    Event<> onAgreed;  // a dialog was submitted: what players agree to mostly costs something

    // ---- about things that somebody owns; each is defined with its popup, in game/ui/popups
    // Presents what the player has got: an item, a pet, something to wear. The routine ends when it was seen;
    // who has several things waits for each.
    Routine CreatePopupReward(const WSRewardData& reward, const std::string& description = {},
                              std::function<void()> onClose = {});
    Routine CreatePopupRewards(std::vector<WSRewardData> rewards);  // several, on one table
    Routine CreatePopupPerkReward(ItemID perk);                     // of the season
    Routine CreatePopupSSPointColect(int quantity);

    // Explains something that the player has tapped. None where there is nothing to say.
    using Info = Spawned<IPopupController>;
    Info CreatePopupInfo(const InfoBox& box);
    Info CreatePopupInfo(const StackableItemData& item);
    Info CreatePopupInfo(const EquipmentItemData& equipment);
    Info CreatePopupInfo(const PetDetail& pet);     // a few words
    Info CreatePopupPetInfo(const PetDetail& pet);  // and how it attacks

    // Lets the player choose whose hearts a reward brings, and gives them. Taking marks the reward as taken
    // where it comes from; see game/player/save/Wallet.h.
    void CreatePopupSelectSoulstone(const RewardInfo& reward, std::function<bool()> take,
                                    std::function<void()> onReceiveReward = {});

    // A few words that go by themselves. There is one toast: the next one takes its place.
    void CreateToast(const std::string& text);

    // Any popup by its template, above the others. Its Init gets what it shows, when that is said; where that
    // fails nothing opens.
    template <class T, class... Contents>
    T& Open(std::string_view templatePath, Contents&&... contents) {
        T& popup = Take(templatePath).Get<T>();
        if constexpr (sizeof...(Contents) > 0) {
            try {
                popup.Init(std::forward<Contents>(contents)...);
            } catch (...) {
                popup.GetObject().Return();
                throw;
            }
        }
        AddPopupActive(popup);
        return popup;
    }
    void RemovePopupActive(IPopupController& popup);
    void UnActiveAllPopups();  // nobody is told
    const std::vector<Spawned<IPopupController>>& PopupsActive() const { return popupsActive; }

    // Two celebrations never cover each other: the next one waits until the player has seen the last.
    bool IsCalm() const;
    Routine UntilCalm();

    // A cover while something loads, which fades away afterwards.
    Hold ShowPopupLoading() { return loading.Take(); }
    // Keeps fingers away without being seen; never for longer than that.
    Hold ShowPopupBlockingTouch(float timeOut = 10);

    void OnCreated() override;

  private:
    Routine Present(PresentedReward reward, std::function<void()> onClose = {});
    Object& Take(std::string_view templatePath);
    void AddPopupActive(IPopupController& popup);
    void ShowCover(bool shown);
    Routine ShowToast();

    std::vector<Spawned<IPopupController>> popupsActive;  // oldest first
    Ref<Object> popups, overlayLoading, overlayBlockingTouch, toast;
    Holds loading{[this](bool held) { ShowCover(held); }}, blockingTouch{[this](bool held) {
        if (overlayBlockingTouch) overlayBlockingTouch->SetActive(held);
    }};
    Routine timeout, toasting;
};

}  // namespace game
