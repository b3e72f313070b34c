/*
 * Carries one ship of the player from its installation through flight, items, hits and skills to
 * its end. Install comes first, as most other steps return at once without it; guns, skills and
 * SetUpFly follow. currentState and the immunity flags together decide what the ship accepts, and
 * myCallbackManager tells those who fly with it what has changed. A lost ship is handed to the
 * squad by SetUpDie or ForceToDie; it then either hides until a revival or destroys itself, and
 * both ways pass through Retire.
 */
#include "game/fight/team/IMountController.h"

#include "engine/contact/Contacts.h"
#include "engine/motion/Looks.h"
#include "engine/scene/Pool.h"
#include "game/catalogue/modes/GamePlayModeInfo.h"
#include "game/catalogue/remote/RemoteConfig.h"
#include "game/catalogue/ships/IMountInfo.h"
#include "game/core/AudioManager.h"
#include "game/fight/combat/contact/ParticleSystemCollider.h"
#include "game/fight/combat/effects/EffectManager.h"
#include "game/fight/combat/effects/ExplosionController.h"
#include "game/fight/combat/sky/BackgroundManager.h"
#include "game/fight/guns/base/IGunController.h"
#include "game/fight/guns/bullets/IBulletController.h"
#include "game/fight/guns/bullets/clinging/BubbleController.h"
#include "game/fight/pets/IPetController.h"
#include "game/fight/run/CheckLogicGamePlay.h"
#include "game/fight/run/GamePlayManager.h"
#include "game/fight/run/waves/WaveManager.h"
#include "game/fight/team/MountGuns.h"
#include "game/fight/team/MountMovermentController.h"
#include "game/fight/team/MountStates.h"
#include "game/fight/team/PlayerManager.h"
#include "game/fight/team/SquadController.h"
#include "game/fight/team/skills/ITambletSkillController.h"
#include "game/fight/team/skills/UtilitiesForHost.h"
#include "game/fight/team/skills/passive/SkillGoldenFleeceController.h"
#include "game/player/save/ships/MountDetail.h"

namespace game {

DESCRIBE(IMountController) {
    AUTHORED(bound, effects, myVirtualCollider, myMagnetAura, slotPetOnLeft, slotPetOnRight, animator, look,
             explosionRevive, movermentController, states, guns);
}

static GamePlayManager& Run() { return *GamePlayManager::Current(); }

// Moves the height alone. The x is read afresh at each step, so that steering sideways during a
// tween is kept.
static constexpr Property<Object, float> height{
    [](const Object& o) { return o.Position().y; },
    [](Object& o, float y) { o.SetPosition({o.Position().x, y}); }};

// The end of a run clears away its effects, but not the last ship's: that is what is seen of it.
static constexpr const char* poolOfDeath = PoolName::explosion;

// The ship has to sit below a PlayerManager; callers use the result without asking.
PlayerManager& IMountController::Team() const { return *GetObject().FindAbove<PlayerManager>(); }

// ---- getting ready

void IMountController::Install(std::shared_ptr<MountDetail> detail) {
    // A second call changes nothing, not even the detail. The first detail is read at once and
    // must not be null.
    if (isInstalled) return;
    mountDetail = std::move(detail);
    currentLevelOfMount = mountDetail->level;
    if (const IMountInfo* info = DOListShip::GetMountInfo(mountDetail->mountType)) {
        element = info->element;
        maxItemLevelUpCanCollect = info->maxItemLevelUpCanCollect;
    }
    // Bonuses are emptied in place, so skills and equipment have to be installed after this or
    // their share is lost.
    parameterBonus->ResetData();
    petParameterBonus.ResetData();
    for (ItemContainerController* items :
         {&Run().itemGoldContainer, &Run().powerUpContainer, &Run().itemContainer})
        for (const auto& box : {myVirtualCollider, myMagnetAura})
            if (box) items->AddToColliderNeedToCheck(*box);
    // A hit costs 1, so the first one that no shield takes is the last, unless GetItemHpBonus has
    // added to hp.
    hp = baseHp = 1;
    isInstalled = true;

    // What is needed comes on top of what the pool counts already: with 3 there and a quantity of
    // 5, 8 are asked for. A negative quantity counts as 0, since the cast would turn it into a
    // huge number.
    for (const PrefabNeedToCreateInPool& needed : listPrefabNeedToCreateInPool)
        if (const char* pool = needed.PoolOfPlayer())
            Team().StartRoutine(Pool::Named(pool).Fill(  // the ship itself may be switched off until its turn
                needed.prefab,
                Pool::Named(pool).Count(needed.prefab) + static_cast<size_t>(std::max(needed.quantity, 0))));
    for (const TemplateRef effect : {effects.effCollectItemLevelUp, effects.effHitPrefab})
        EffectManager::PreloadEffect(effect);
    if (effects.effDiePrefab) Pool::Named(poolOfDeath).FillNow(effects.effDiePrefab, 1);
}

void IMountController::InstallForPartner(std::shared_ptr<MountDetail> detail) {
    isPartner = true;
    Install(std::move(detail));
    // SetUpFly lifts this when the ship's turn comes.
    SetImmortal(OutOfPlay, true);
}
void IMountController::InstallForMountInterChange(std::shared_ptr<MountDetail> detail) {
    // Makes SelfDestruction keep the subscribers of this ship.
    isMountInterChange = true;
    Install(std::move(detail));
    SetImmortal(OutOfPlay, true);
}

// A ship type that the catalogue doesn't know gets an empty GunInfo. Subscribers are told last,
// when the guns can be used.
void IMountController::InstallGun(bool increaseGunLevel) {
    if (!isInstalled) return;
    const IMountInfo* info = DOListShip::GetMountInfo(mountDetail->mountType);
    guns->Install(info ? info->gunInfo : GunInfo(), increaseGunLevel);
    myCallbackManager.onInstallGun();
}

// The order counts: whoever waits for an aura is told as soon as the passive skills are in, before
// equipment and bonus effects, and is then forgotten.
void IMountController::InstallSkills(const std::vector<EquipmentItemStatData>& equipment) {
    if (!isInstalled) return;
    UtilitiesForHost::InstallPassiveSkills(*this);
    RaiseOnce(myCallbackManager.callbackLoadAuraFromSkill);
    UtilitiesForHost::InstallEquipment(*this, equipment);
    UtilitiesForHost::InstallBonusEffects(*this);
}

void IMountController::InstallActiveSkill() {
    if (isInstalled) UtilitiesForHost::InstallActiveSkill(*this);
}

// ---- flight

void IMountController::SetUpIntro(std::function<void()> onFinished) {
    // Only a ship in state none takes off; PrepareToReturn sets that state again for one that
    // comes back.
    if (!isInstalled || currentState != State::none) return;
    currentState = State::intro;
    if (animator) animator->Play("takeOff");
    AudioManager::PlaySound("shipTakeOff");
    // Flight doesn't start by itself at the end of the climb: what follows is up to onFinished.
    ChangeTo(GetObject(), height, -3.0f, 1).Ease(Ease::OutBack).Then(this, std::move(onFinished));
}

// States none, intro and waitToRevive may lead here. A ship in state die is refused until
// PrepareToReturn has set it back to none.
void IMountController::SetUpFly() {
    if (!isInstalled || currentState == State::fly || currentState == State::die) return;
    currentState = State::fly;
    SetImmortal(OutOfPlay, false);
    canTouch = true;
    Shoot();
    TellOfGun();
}

// The state stays fly on the way out, so it is canTouch and the Leaving immunity that keep the
// ship from being hit or lost.
void IMountController::MoveOverScreen() {
    if (!isInstalled || currentState != State::fly) return;
    StopRoutines();
    canTouch = false;
    SetImmortal(Leaving, true);
    ChangeTo(GetObject(), height, 10.0f, 1).Ease(Ease::InSine);
}

void IMountController::Shoot() {
    guns->SetUpShot();
    myCallbackManager.onShot();
}

void IMountController::StopShooting() {
    guns->SetUpStopShot();
    myCallbackManager.onStopShooting();
}

void IMountController::GetItemGun(int index, bool addUltimate) {
    if (!isInstalled) return;
    guns->GetItemGun(index);
    if (addUltimate) Run().callbackManager.onSkillStack();
    TellOfGun();
}

// The chests' record is written before the event, so that listeners find the new gun there.
void IMountController::TellOfGun() {
    Run().magicChests.gunOfShip = {guns->ActiveIndex(), guns->ActiveLevel()};
    Run().callbackManager.onGunChanged(*this);
}

// ---- what it takes

void IMountController::GetItemPowerUp(PowerUpController::TypePowerUp type) {
    using Type = PowerUpController::TypePowerUp;
    // The special skill belongs to the run and a team level-up to ship and pets alike; every other
    // type goes to states.
    if (type == Type::TambletSpecialSkill) return Run().callbackManager.callbackGetSpecialSkillItem();
    if (type != Type::TeamLevelUp) return states->UsePowerUp(type);
    GetItemLevelUp(1, 1);
    Team().LevelUpPets();
}

void IMountController::GetItemLevelUp(int levelToGain, int itemCount) {
    // The limit is checked before the count grows: with a maximum of 5 and 4 collected, 3 more
    // items still count, making 7, and the next call is refused. Levels follow levelToGain, not
    // itemCount, and each one renews the guns and raises the event, while the effect plays once.
    if (!isInstalled || itemLevelUpCollected >= maxItemLevelUpCanCollect) return;
    itemLevelUpCollected += itemCount;
    for (int i = 0; i < levelToGain; ++i) {
        ++currentLevelOfMount;
        guns->InstallAgain();
        myCallbackManager.onCollectItemLevelUp();
    }
    PlayLevelUpEffect();
}

void IMountController::GetItemHpBonus(float hpBonus) {
    // baseHp stays as it is, so a ship that returns has lost this bonus.
    if (isInstalled && Run().Rules().canBurningLife) hp += hpBonus;
}

void IMountController::PlayLevelUpEffect() {
    if (EffectController* effect = EffectManager::CreateEffect(effects.effCollectItemLevelUp, Position()))
        effect->SetFollow(GetObject());
}

// ---- the special skill

void IMountController::SetUpSkill() {
    if (!CheckLogicGamePlay::CanBeSetUpSkill(*this)) return;
    // Sent even when the ship has no active skill to fire.
    Run().callbackManager.callbackClearAllObject();
    if (!currentActiveSkill) return;
    // Kept to tell this use from earlier ones: 40 kills before and 52 at the end make 12 for the
    // record.
    const int killedBefore = Run().collectionInfo.numMonstersKilledUsingSpecialSkill;
    SetUpBeforeUsingSpecialSkill();
    // Set before SetUpShot, so that it is in place however soon the skill ends. The ship may be
    // gone by then, hence the Ref.
    currentActiveSkill->onFinished = [self = Ref(this), killedBefore] {
        if (!self) return;
        self->SetUpAfterUsingSpecialSkill();
        CollectionInfo& info = Run().collectionInfo;
        info.numMonstersKilledWith1SpecialSkillMax =
            std::max(info.numMonstersKilledWith1SpecialSkillMax,
                     info.numMonstersKilledUsingSpecialSkill - killedBefore);
    };
    currentActiveSkill->SetUpShot();
}

// SetUpAfterUsingSpecialSkill has to follow, or the ship stays immortal and the background dim.
void IMountController::SetUpBeforeUsingSpecialSkill() {
    if (!isInstalled) return;
    SetImmortal(UsingSkill, true);
    if (Run().backgroundManager) Run().backgroundManager->DimBG();
}

void IMountController::SetUpAfterUsingSpecialSkill() {
    if (!isInstalled) return;
    SetImmortal(UsingSkill, false);
    // A ship that went out of play meanwhile leaves its own and its pets' silence alone, but the
    // background and the run are still told below.
    if (!IsOutOfPlay()) {
        SetUpFinishSilent();
        for (const auto* pets : {&myPets, &miniPets})
            for (const auto& pet : *pets)
                if (pet) pet->SetUpFinishSilent();
    }
    if (Run().backgroundManager) Run().backgroundManager->UnDimBG();
    Run().callbackManager.callbackActiveSkillFinished();
}

// ---- hits

void IMountController::Touch(Collider& other) {
    static const Symbol silentGas = Tag::silentGas, enemy = Tag::enemy;
    const Symbol tag = other.Tag();
    // Tags are asked before the owner, because gas shares a layer with enemy bullets and must
    // silence, not hurt.
    if (tag == silentGas)
        SetUpSilent();
    else if (tag == enemy)
        SetUpHitByEnemy();
    else if (auto* bullet = other.FindOwner<IBulletController>())
        SetUpHit(bullet->bulletInfo, other.Position());
}

// Looks at no more than 64 overlapping colliders.
static bool IsInSilentGas(const Collider& own) {
    std::array<Collider*, 64> near;
    const size_t count = World::Current().Get<Contacts>().Overlapping(
        own.WorldShape(), LayerMask::Only(Layers::Named("BulletOfEnemy")), near);
    return std::ranges::count(std::span(near).first(count), Tag::silentGas, &Collider::Tag) > 0;
}

void IMountController::OnContactExit(Collider& own, Collider& other) {
    // Clouds may overlap: leaving one of two keeps the ship silent, leaving the last frees it.
    if (other.Tag() == Tag::silentGas && !IsInSilentGas(own)) SetUpFinishSilent();
}

void IMountController::OnParticleTriggerEnter2D(ParticleSystemCollider& hit) {
    SetUpHit(hit.bulletInfo, hit.Position());
}

void IMountController::SetUpHitByEnemy() {
    if (!CheckLogicGamePlay::CheckCanBeCollided(*this)) return;
    // The shield is asked first; when it takes the hit, no hit point is touched.
    const bool isLost = !CanProtectedByShield() && LoseHitPoint(nullptr);
    EffectManager::CreateEffect(effects.effHitPrefab, Position());
    if (isLost) SetUpDie();
}

void IMountController::SetUpHit(IBulletInfo& shot, Vec2 posOfHit) {
    using Style = IBulletInfo::BulletStyle;
    if (!CheckLogicGamePlay::CheckCanBeCollided(*this)) return;
    // Asked once and remembered, since each yes from the shield sets off its blast and event
    // again.
    const bool isShielded = CanProtectedByShield();
    bool isLost = false;
    // A bubble costs no hit point: it clings to the ship and slows its shots when it calls back.
    // An immune ship ignores it, and with a shield it goes on below like other shots.
    if (shot.style == Style::bubble && !isShielded) {
        auto* bubble =
            shot.mainCollider && !isImmune ? shot.mainCollider->FindOwner<BubbleController>() : nullptr;
        if (bubble)
            bubble->SetUpJoin(GetObject(), [self = Ref(this)] {
                if (self) self->SetUpShotSlowly();
            });
        return;
    }
    // A StraightExplosiveBomb takes nothing by itself, whereas a shot of style explosion does.
    if (!isShielded) isLost = shot.style != Style::StraightExplosiveBomb && LoseHitPoint(&shot);
    if (!isShielded || shot.style == Style::explosion)
        EffectManager::CreateEffect(
            effects.effHitPrefab,
            shot.style == Style::explosion || shot.style == Style::Laser ? Position() : posOfHit);
    // Explosions and penetrating shots go on after the hit; others end here. Dying comes last, as
    // it may move the ship away from where the effect belongs.
    if (shot.style != Style::explosion && !shot.canPenetrated) shot.SelfDestruction();
    if (isLost) SetUpDie();
}

// More than a question: a yes has already made the ship blink, set off a blast and told the
// subscribers.
bool IMountController::CanProtectedByShield() {
    if (!goldenFleece || !goldenFleece->IsReady()) return false;
    BlinkWhenHit();
    Explode();
    myCallbackManager.onBreakShield();
    return true;
}

// True when it was the last one.
bool IMountController::LoseHitPoint(IBulletInfo* from) {
    if (!Run().keepCharactorAlive) TakeDamage(from, 1);
    // The last hit must not blink: blinking makes the ship immortal, and SetUpDie would then
    // refuse. With keepCharactorAlive, hp stays and the ship just blinks.
    if (hp <= 0) return true;
    if (!Run().keepCharactorAlive) Run().callbackManager.callbackMountIsBleeding();
    BlinkWhenHit();
    return false;
}

void IMountController::TakeDamage(IBulletInfo*, float hpLost) {
    // Counts hits, not points: a loss of 2 adds 1. A partner's hits are left out.
    if (!isPartner) ++Run().collectionInfo.healthLost;
    hp = std::max(hp - hpLost, 0.0f);
}

void IMountController::BlinkWhenHit() {
    // A ship that is immortal already gets no second blink, whose end would belong to another
    // spell of immunity.
    if (IsImmortal()) return;
    AudioManager::PlaySound("playerHit");
    Shake(shakeCameraInfo.timeShake, shakeCameraInfo.shakeIntensity);
    if (animator) animator->Trigger("flinch");
    Run().callbackManager.onMountHurt();
    Blink(8);
}

void IMountController::Blink(int passes) {
    SetImmortal(Blinking, true);
    const auto finish = [this] {
        look->opacity = 1;
        SetImmortal(Blinking, false);
    };
    look->opacity = 1;
    // With 8 passes of 0.2 seconds, the immunity lasts 1.6 seconds. The finish restores full
    // opacity, so an odd number of passes works too.
    FadeTo(*look, 0.4f, 0.2f).PingPong(passes).Then(this, finish);
}

void IMountController::Shake(float seconds, float intensity) const {
    if (shakeCameraInfo.canShake && Run().shakeController)
        Run().shakeController->SetUpShakeWorldPoint(seconds, intensity);
}

// ---- its end

void IMountController::SetUpDie() {
    // Checked before RaiseOnce, because a refused death must not use up the subscribers.
    if (currentState == State::die || IsImmortal() || Run().IsEnding() || WaveManager::IsMapBeaten()) return;
    RaiseOnce(myCallbackManager.onStartSetUpDie);
    AudioManager::PlaySound("playerHit");
    Team().squad->LoseMount(*this);
}

void IMountController::EndFlightTime() {
    // Without this, an immunity still running would make SetUpDie refuse. Its other conditions
    // still hold.
    immunity = 0;
    SetUpDie();
}

void IMountController::ForceToDie(bool byQuit) {
    // Unlike SetUpDie, this asks neither for immunity nor for a beaten map.
    if (currentState == State::die || Run().IsEnding()) return;
    RaiseOnce(myCallbackManager.onStartSetUpDie);
    Team().squad->GiveUp(*this, byQuit);
}

void IMountController::ShowDeath() {
    EffectManager::CreateEffect(effects.effDiePrefab, Position(), poolOfDeath);
    AudioManager::PlaySound("playerDie");
    Shake(shakeCameraInfo.timeShake, shakeCameraInfo.shakeIntensity);
}

void IMountController::Die() {
    // HideAndWaitToRevive has shown this death already.
    if (currentState != State::waitToRevive) ShowDeath();
    SelfDestruction();
}

void IMountController::Retire() {
    // Routines and tweens stop first, so a blink cut short can't change anything later; its
    // opacity and immunity are put right by hand below.
    StopRoutines();
    KillTweens(GetObject());
    canTouch = false;
    isSilent = false;
    // Replaces all flags at once: Blinking, UsingSkill and Leaving go, and only OutOfPlay is left
    // until SetUpFly.
    immunity = OutOfPlay;
    look->opacity = 1;
    states->EndAll();
    SetUpFinishEffectStatusBerserk();
    GetObject().JumpTo(Team().startPos);  // its pets follow it out of sight
}

void IMountController::HideAndWaitToRevive() {
    if (!isInstalled || currentState == State::waitToRevive) return;
    currentState = State::waitToRevive;
    // Has to come before Retire, which moves the ship from the place where the effect belongs. The
    // guns keep their data here, unlike in SelfDestruction.
    ShowDeath();
    Shake(0.3f, 0.4f);
    Retire();
    StopShooting();
    GetObject().SetActive(false);
    myCallbackManager.onHideAndWaitToRevive();
}

void IMountController::SelfDestruction() {
    currentState = State::die;  // first: what was lent to it is gone at once, and fades nowhere else
    Retire();
    guns->ResetData();
    // Told before the subscribers are removed, or nobody would hear of it.
    myCallbackManager.onDestroy();
    // A ship of the squad may be called back, and whoever flies with it still wants to hear of it then.
    if (!isMountInterChange) RemoveAllCallback();
    GetObject().SetActive(false);
}

void IMountController::PrepareToReturn(Vec2 startPos) {
    GetObject().JumpTo(startPos);
    // State none opens the way to SetUpIntro and SetUpFly again. Immunity isn't touched, so the
    // ship stays out of play until it flies.
    currentState = State::none;
    hp = Run().Rules().canBurningLife ? baseHp : 1;
    GetObject().SetActive(true);
}

void IMountController::SetUpExplodeWhenRevive(float timeDelay) {
    After(timeDelay, [this] {
        Explode();
        Run().callbackManager.callbackClearAllObject();
    });
}

void IMountController::Explode() const {
    // The blast takes its values from the first gun, so a ship without guns makes none.
    if (guns->All().empty()) return;
    IBulletInfo blast;
    // Init comes first, so that the style and ratio set after it stand.
    blast.Init(*guns->All()[0], nullptr);
    blast.style = IBulletInfo::BulletStyle::explosion;  // pushes away from the ship
    blast.SetRatioDamage(10);
    ExplosionManager::CreateExplosion(explosionRevive, Position(), &blast);
}

// ---- status

void IMountController::SetUpSilent() {
    // Being silent already also returns, so onBeginSilent is raised once for each silence, however
    // many clouds touch the ship.
    if (!isInstalled || isImmune || isSilent || IsOutOfPlay()) return;
    isSilent = true;
    guns->Pause(true);
    myCallbackManager.onBeginSilent();
}

void IMountController::SetUpFinishSilent() {
    if (!isInstalled || !isSilent || IsOutOfPlay()) return;
    isSilent = false;
    guns->Pause(false);
    myCallbackManager.onFinishSilent();
}

void IMountController::SetUpShotSlowly() {
    if (isInstalled && !isImmune && !IsOutOfPlay()) states->ShootSlowly();
}

void IMountController::SetUpEffectStatusBerserk() {
    if (!isInstalled) return;
    if (animator) animator->speed = 2;
    if (auraBerserk) auraBerserk->SetVisible();
}

// Sets fixed values instead of undoing a change, so Retire can call it whether or not the ship was
// berserk.
void IMountController::SetUpFinishEffectStatusBerserk() {
    if (!isInstalled) return;
    if (animator) animator->speed = 1;
    if (auraBerserk) auraBerserk->Hide();
}

}  // namespace game
