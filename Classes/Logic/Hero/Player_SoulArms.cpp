/*
 * Works out which soul arms the player can activate or carry, sums up what they give a hero, finds
 * their working skill and handles the server's answers. The class keeps no state here: the methods
 * read the main player's records and the static tables. Held soul arms and EctypeSoulArms go
 * through the same summing template, so a change there affects both. Answers change the player's
 * data first, where they have any to change, and then notify the screens, which can thus read the
 * new state.
 */
#include "Classes/Logic/Hero/Player_SoulArms.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/SoulArmsTables.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSkillAlertFrame.h"
#include "Classes/UI/HeroSoulArms/SoulArmsPromotionEffectFrame.h"

// ---- who carries soul arms

static bool isGreat(const T_HeroInfo* hero) { return hero && hero->Quality >= Quality_Purple && hero->Awake; }

// Heroes are matched by Mark, not by ID, so any great hero with this mark will do.
static bool hasGreatHero(int mark) {
    return std::ranges::any_of(GetMainPlayer()->GetHeroList(), [mark](const auto& entry) {
        return isGreat(entry.second->info) && entry.second->info->Mark == mark;
    });
}

// Soul arms the player holds are judged by their carriers alone; OpenNeed matters only before
// that.
SoulArmsStatus Player_SoulArms::GetSoulArmsStatus(const SoulArmsBaseInfo* arms) {
    if (!arms) return SoulArms_Locked;
    if (const SoulArmsInfoNode* held = GetMainPlayer()->GetSoulArm(arms->ID))
        return held->markCount ? SoulArms_Carried : SoulArms_Free;
    // Each needed mark must have its great hero: with marks 7 and 9 needed and only 7 present, the
    // result is Locked. An empty list of needs counts as met.
    return std::ranges::all_of(arms->OpenNeed, hasGreatHero) ? SoulArms_CanActivate : SoulArms_Locked;
}

// Locked or already carried soul arms give false, and so do null ones, since their status is
// Locked.
bool Player_SoulArms::CanGetSoulArmsWithHero(const SoulArmsBaseInfo* arms, const T_HeroInfo* hero) {
    const SoulArmsStatus status = GetSoulArmsStatus(arms);
    return hero && (status == SoulArms_CanActivate || status == SoulArms_Free) &&
           std::ranges::count(arms->OpenNeed, hero->Mark);
}

bool Player_SoulArms::CanGetSoulArmsForHero(const T_HeroInfo* hero) {
    return hero && std::ranges::any_of(StaticDB::GetSoulArmsBaseInfos(),
                                       [&](const auto& entry) { return CanGetSoulArmsWithHero(&entry.second, hero); });
}

// Takes the first match in table order, whether or not the player holds it.
const SoulArmsBaseInfo* Player_SoulArms::GetUsableSoulArmsWithHero(int mark) {
    for (const auto& [id, arms] : StaticDB::GetSoulArmsBaseInfos())
        if (std::ranges::count(arms.OpenNeed, mark)) return &arms;
    return nullptr;
}

void Player_SoulArms::CheckEquipSoulArmsToNewAwakeHero(int id) {
    Hero* hero = GetMainPlayer()->GetHeroById(u8(id));
    if (!hero || !hero->info) return;
    for (const auto& [number, arms] : GetMainPlayer()->GetSoulArms()) {
        const std::array<u16, 5> marks = arms.marks;
        // The count comes with the record, so it is limited to the five places before it is used
        // as an end.
        const auto end = marks.begin() + std::min<size_t>(arms.markCount, marks.size());
        // The hero's slot is tested on each pass, so soul arms he already carries are not
        // replaced. The loop binds by reference, so the address passed on is that of the player's
        // own record and not of a copy that ends with the pass.
        if (!hero->soulArms && std::find(marks.begin(), end, hero->info->Mark) != end) hero->SetSoulArms(&arms);
    }
}

bool Player_SoulArms::IsSoulArmsOpen() {
    return std::ranges::any_of(GetMainPlayer()->GetHeroList(),
                               [](const auto& entry) { return isGreat(entry.second->info); });
}

bool Player_SoulArms::IsSoulArmsHallBuilding() { return my<Player_Building>()->IsBuilt(Base_Armoury); }

const SoulArmsInfoNode* Player_SoulArms::GetFirstPlusArms() {
    for (const auto& [id, arms] : GetMainPlayer()->GetSoulArms())
        if (arms.plus) return &arms;
    return nullptr;
}

const char* Player_SoulArms::GetSoulArmsFrame(u16 id) {
    constexpr const char* Frames[] = {"ui/res/SoulArms/frame1.png", "ui/res/SoulArms/frame5.png",
                                      "ui/res/SoulArms/frame10.png", "ui/res/SoulArms/frame15.png",
                                      "ui/res/SoulArms/frame20.png"};
    const SoulArmsInfoNode* arms = GetMainPlayer()->GetSoulArm(id);
    if (!arms) return Frames[0];
    if (arms->plus) return "ui/res/SoulArms/frameplus.png";
    // One picture for every five levels: 0 to 4 take the first, 5 to 9 the second, and 20 the
    // last. Higher levels take the first, which also keeps the index within the five entries.
    return arms->level > 20 ? Frames[0] : Frames[arms->level / 5];
}

int Player_SoulArms::GetBreachNum(const SoulArmsInfoNode* arms) {
    constexpr int Levels = Rules::LevelsOfASoulStage;
    // Started stages count in full. With twenty levels to a stage, level 35 gives 2. Level 40
    // gives 2 as well, or 3 once breach is 1, because the next stage is then open although no
    // level in it has been gained.
    return arms ? arms->level / Levels + (arms->level % Levels || arms->breach == 1) : 0;
}

// ---- bonuses of soul arms

namespace {

// Adds without clearing, so several sources can be summed one after another. The caller has to set
// all places to zero first.
void addTo(u32* values, const SoulArmsValues& more) {
    for (size_t i = 0; i < more.size(); ++i) values[i] += u32(more[i]);
}

template <size_t N>
void addAttributes(u32* values, std::array<u8, N> attributes, u8 count) {
    // The count is limited to the size of the array, and an attribute without a table row is
    // skipped.
    for (size_t i = 0; i < std::min<size_t>(count, N); ++i)
        if (const SoulArmsRefineAttrbute* attribute = StaticDB::GetSoulArmsRefrineAttributeByID(attributes[i]))
            addTo(values, attribute->Values());
}

void addTier(u32* values, u8 tier) {
    SoulArmsAttributeAddInfo sum{};
    StaticDB::GetSoulArmsAttributeAdd(sum, tier);
    addTo(values, sum.Values());
}

void addSoul(u32* values, u8 level) {
    if (const SoulArmsSoulInfo* soul = StaticDB::GetSoulArmsSoulLVInfo(level)) addTo(values, soul->Values());
}

template <class Arms>
void sumUp(const Arms& arms, u32* values) {
    const SoulArmsLVInfo* level = StaticDB::GetSoulArmsLVInfo(arms.level);
    // Has to come before the helpers below, which only add.
    std::fill_n(values, HeroBonus{}.size(), 0);
    // A level gives just the first two places, HP and attack. If its row is missing, the other
    // parts are still summed.
    if (level) addTo(values, {level->Hp, level->Attack});
    addAttributes(values, arms.refine, arms.refineCount);
    addAttributes(values, arms.refine2, arms.refineCount2);
    addTier(values, arms.attributeLevel);
    addSoul(values, arms.soulLevel);
}

}  // namespace

// Null leaves the values as they were, so the caller must have set them. GetSoulArmsTopAttrAdd
// clears them even then.
void Player_SoulArms::GetSoulArmsAttrAdd(const SoulArmsInfoNode* arms, u32* values) {
    if (arms) sumUp(*arms, values);
}

void Player_SoulArms::TransEctypeAttrAdd(const EctypeSoulArms& arms, u32* values) { sumUp(arms, values); }

// Counts only the second set of refined attributes, the tier and, if wanted, the soul; level and
// first set stay out.
void Player_SoulArms::GetSoulArmsTopAttrAdd(const SoulArmsInfoNode* arms, u32* values, bool withSoul) {
    std::fill_n(values, HeroBonus{}.size(), 0);
    if (!arms) return;
    addAttributes(values, std::array(arms->refine2), arms->refineCount2);
    addTier(values, arms->attributeLevel);
    if (withSoul) addSoul(values, arms->soulLevel);
}

// ---- the skill

const SoulArmsSkillInfo* Player_SoulArms::GetSoulArmsSkillInfo(u16 id, u8 attributeLevel, u8 soulLevel) {
    return StaticDB::GetSoulArmsTables().workingSkill(id, attributeLevel, soulLevel);
}

u16 Player_SoulArms::GetSoulArmsSkillId(u16 id, u8 attributeLevel, u8 soulLevel) {
    const SoulArmsSkillInfo* skill = GetSoulArmsSkillInfo(id, attributeLevel, soulLevel);
    // Without a working skill in the tables, the ID passed in is returned unchanged.
    return skill ? skill->Id : id;
}

u16 Player_SoulArms::GetSoulArmsSkillId(const SoulArmsInfoNode* arms) {
    return arms ? GetSoulArmsSkillId(arms->skill, arms->attributeLevel, arms->soulLevel) : u16(0);
}

u16 Player_SoulArms::GetSoulArmsSkillId(const EctypeSoulArms* arms) {
    return arms ? GetSoulArmsSkillId(arms->skill, arms->attributeLevel, arms->soulLevel) : u16(0);
}

const SoulArmsSkillInfo* Player_SoulArms::GetWorkSoulArmsSkill(const SoulArmsInfoNode* arms) {
    return arms ? GetSoulArmsSkillInfo(arms->skill, arms->attributeLevel, arms->soulLevel) : nullptr;
}

// ---- answers. After a refusal the screens are filled again, so that they stop waiting.

static bool isRefused(u8 result) {
    // Zero means success; any other result is passed back, so that the caller can leave at once.
    if (result) NC::Notify(HeroAnswered);
    return result;
}

void Player_SoulArms::Server_RespUpdateSoulArmsInfo(MSG_UPDATE_SOULARMS_INFO* message) {
    GetMainPlayer()->Server_RespUpdateSoulArmsInfo(message);
    // The record is stored for every kind, but only kind 0 goes on to refresh the screens.
    if (message->kind) return;
    NC::Notify(HeroChanged, true);
    TellHeroEffect(Effect_SoulArmsPoints);
}

void Player_SoulArms::Server_RespActivateSoulArms(MSG_RESP_ACTIVATE_SOULARMS* message) {
    constexpr int Activated = 117720;
    if (isRefused(message->result)) return;
    ShowMsg(Activated);
    GetMainPlayer()->InitIsNoGetSoulArms();
    TellHeroEffect(Effect_SoulArmsActivated);
}

void Player_SoulArms::Server_RespEquipSoulArms(MSG_RESP_EQUIP_SOULARMS* message) {
    constexpr int Carried = 117707;
    if (isRefused(message->result)) return;
    ShowMsg(Carried);
    NC::Notify(HeroChanged, false);
}

void Player_SoulArms::Server_RespUpgradeSoulArms(MSG_RESP_UPGRADE_SOULARMS* message) {
    constexpr int Raised = 117728;
    enum { Level, Breach, Soul };
    if (isRefused(message->result)) return;
    NC::Notify(HeroChanged, true);
    // Only a raised level has a toast. A breakthrough shares the effect of a level below, while
    // the soul has its own.
    ToastFor(message->kind, {{Level, Raised}});
    if (message->kind == Soul) TellHeroEffect(Effect_Soul);
    if (message->kind == Level || message->kind == Breach) TellHeroEffect(Effect_SoulArmsLevel);
}

void Player_SoulArms::Server_RespAdvanceSoulArms(MSG_RESP_ADVANCE_SOULARMS* message) {
    if (isRefused(message->result)) return;
    // The heroes used up go first, so that whoever reacts to the notices no longer finds them in
    // the player's list.
    for (u32 hero : message->consumed()) GetMainPlayer()->RemoveHeroByID(int(hero));
    SoulArmsPromotionEffectFrame::m_pThis->RespAdvanceSuccess(message);
    NC::Notify(HeroAnswered);
    NC::Notify(HeroChanged, false);
}

void Player_SoulArms::Server_RespSoulArmsRefreshAttribute(MSG_RESP_SOULARMS_REFRESH_ATTRIBUTE* message) {
    constexpr int NextTier = 117787;
    const int tier = message->arms.attributeLevel;
    // Shown only when the tier has risen: from 2 to 3 it names 3, from 3 to 3 it stays silent. The
    // notices below go out after a refusal too, which is why isRefused isn't used here.
    if (!message->result && message->formerTier < tier)
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(NextTier), {tier}));
    NC::Notify(HeroAnswered);
    NC::Notify(HeroChanged, false);
}

void Player_SoulArms::Server_RespSoulArmsResetSkill(MSG_RESP_SOULARMS_RESET_SKILL* message) {
    enum { Drawn, Kept };
    if (isRefused(message->result)) return;
    if (message->kind == Kept) TellHeroEffect(Effect_SoulArmsSkillKept);
    if (message->kind == Drawn) TellHeroEffect(Effect_SoulArms);
    NC::Notify(HeroAnswered);
    NC::Notify(HeroChanged, true);
}

void Player_SoulArms::Server_RespSoulArmsRefreshSkip(MSG_RESP_SOULARMS_REFRESH_SKILL_SKIP* message) {
    constexpr E_PlayerResType Points{11};
    constexpr int TooFewItems = 2405;
    // Must come before the refusal check, which returns. Result 3 means too little to pay with,
    // and byItem picks between the text for items and the one for credit.
    ToastFor(message->result, {{3, message->byItem ? TooFewItems : Phrase::TooLittleCredit}});
    if (isRefused(message->result)) return;
    // Stored before the frame and the notices, so that they can already read the drawn skill.
    GetMainPlayer()->SetDrawnSoulArmsSkill(message->skill);
    HeroSoulArmsSkillAlertFrame::m_pThis->Server_RespSoulArmsRefreshSkip(message);
    TellHeroEffect(Effect_SoulArms);
    NC::Notify(HeroAnswered);
    NC::Notify(HeroChanged, true);
    NC::Notify(ResourceChanged, Points);
}
