#include "Classes/UI/Hero/HeroBonusSources.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/Hero.h"
#include "Classes/Logic/Player.h"
#include "Classes/Logic/Player_Pandora.h"
#include "Classes/Logic/Player_Power.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/PandoraPrayFrame.h"
#include "Classes/UI/Hero/HeroAidFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroPropertyDetailFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "Classes/UI/Profile/NobilityNewFrame.h"

namespace {

using Part = HeroBonusPart;

constexpr int NothingYet = 2044, Purple = 2;
constexpr u16 Camp = 80, Smithy = 22, PrayerHall = 26, SuperPetHouse = 77;

Part outOfReach(int why, bool canGo = false) { return {.why = GetTextInfo(why), .canGo = canGo}; }
Part empty(bool canGo) { return {.why = GetTextInfo(NothingYet), .isReached = true, .canGo = canGo}; }

Part gives(const HeroBonus& bonus, bool canGo = true) {
    return bonus == HeroBonus{} ? empty(canGo) : Part{.bonus = bonus, .canGo = canGo};
}

std::string outOf(int level, int most) { return FormatText("%d/%d", {level, most}); }
bool hasBuilding(u16 base) { return GetMainPlayer()->GetBuildingByBaseId(base); }
bool isGreatFighter(const Hero& hero) { return !hero.info->UnFight && hero.info->Quality >= Purple; }

// ---- inscriptions, runes and nobility

constexpr int BreachLevel = 100, Inscription = 44369, RaisedInscription = 2081;

Part ofInscription(Hero& hero) {
    if (hero.info->UnFight) return outOfReach(34338);
    if (hero.info->Star < 4) return outOfReach(44370);
    const T_InscriptionLvlInfo* now = StaticDB::GetInscriptionLvlInfo(hero.inscriptionLevel);
    if (!hero.inscriptionLevel || !now) return empty(true);
    u8 last = hero.inscriptionLevel;
    while (StaticDB::GetInscriptionLvlInfo(u8(last + 1))) ++last;
    const T_InscriptionLvlInfo* most = StaticDB::GetInscriptionLvlInfo(last);
    const int breach = StaticDB::GetInscriptionBreachLvl();
    return {.bonus = {u32(now->Hp), u32(now->Attack)},
            .canGo = hero.inscriptionLevel < last,
            .level = now->Lvl > breach ? outOf(now->Lvl - breach, last - breach) : outOf(now->Lvl, breach),
            .most = {u32(most->Hp), u32(most->Attack)}};
}

Part ofNobility(Hero& hero) { return gives(hero.add[Add_Nobility]); }

Part ofRunes(Hero& hero) {
    constexpr int NoRunes = 2045;
    if (hero.info->UnFight) return outOfReach(2053);
    const T_InscriptionLvlInfo* inscription = StaticDB::GetInscriptionLvlInfo(hero.inscriptionLevel);
    if (hero.info->Star < 4 || !hero.inscriptionLevel || !inscription || !inscription->LvlMax) return outOfReach(NoRunes);
    HeroBonus bonus{};
    for (size_t slot = 0; slot < 2; ++slot)
        if (const T_EquipmentLvlInfo* rune = StaticDB::GetRunesLvlInfoById(hero.GetPosys()[slot])) {
            bonus[0] += rune->Hp;
            bonus[1] += rune->Attack;
        }
    return gives(bonus);
}

// ---- soul arms and artifacts. What their levels and stars give by themselves comes with those features.

Part ofSoulArms(Hero& hero) {
    if (!isGreatFighter(hero)) return outOfReach(117702);
    if (!hero.info->Awake) return outOfReach(117703);
    return hero.soulArms ? gives(hero.add[Add_SoulArms]) : outOfReach(117704);
}

Part ofSoulArmsPeak(Hero& hero) {
    if (!isGreatFighter(hero)) return outOfReach(2049);
    return outOfReach(hero.info->Awake ? 117704 : 117759);
}

Part ofSoul(Hero& hero) { return outOfReach(isGreatFighter(hero) ? 180008 : 2049); }

Part ofArtifact(Hero& hero) {
    if (!hero.artifact) return outOfReach(hero.info->Quality == Purple && !hero.info->UnFight ? 2079 : 125721);
    return gives(hero.add[Add_Artifact]);
}

Part ofArtifactRefinement(Hero&) { return outOfReach(125722); }

// ---- looks, fates, camps, stars and pets

Part ofSkins(Hero& hero) {
    if (!StaticDB::HasHeroSkin(hero.info->Mark) || hero.info->UnFight) return outOfReach(2046);
    return gives(hero.add[Add_Skin]);
}

Part ofFate(Hero& hero) {
    constexpr auto Fates = GameFeatureType(3);
    constexpr int NeedsPower = 34549;
    if (hero.info->UnFight) return outOfReach(123098);
    if (!Player_Power::m_pThis->IsFeatureOpen(Fates))
        return {.why = FormatText(GetTextInfo(NeedsPower), {Player_Power::m_pThis->GetFeatureOpenBattlePower(Fates)})};
    return hero.fateLevel ? gives(hero.add[Add_Fate]) : outOfReach(123019);
}

template <HeroAdd Kind>
Part ofCamp(Hero& hero) {
    if (!hero.info->Race) return outOfReach(2052);
    if (!hasBuilding(Camp)) return outOfReach(125643);
    if (!hero.protectorLevel) return outOfReach(125668);
    return gives(hero.add[Kind]);
}

Part ofTopLevels(Hero& hero) {
    if (!isGreatFighter(hero)) return outOfReach(2051);
    if (!hero.IsCanPeakLevel()) return outOfReach(2050);
    const int last = int(StaticDB::GetTopLevelInfos().size());
    Part part = gives(hero.add[Add_TopLevel], hero.topLevel < last);
    if (part.bonus == HeroBonus{}) return part;
    const auto star = [](int level) {
        const TopLevelInfo* top = StaticDB::GetTopLevelInfoByLvl(level);
        return top ? int(top->Lv) : 0;
    };
    part.level = outOf(star(hero.topLevel), star(last));
    StaticDB::GetHeroTopLevelAttr(part.most.data(), u16(last));
    return part;
}

Part ofSuperPet(Hero& hero) {
    return hero.superPetGrade ? gives(hero.GetSuperPetAttrAdd()) : outOfReach(NothingYet);
}

// ---- what others and the city give

Part ofHelpers(Hero& hero) {
    HeroBonus bonus{};
    if (hero.info->Quality <= Purple) return outOfReach(125720);
    return hero.GetRedHeroAttrAll(bonus.data()) ? gives(bonus) : outOfReach(125723, true);
}

Part ofEquipment(Hero& hero) {
    HeroBonus bonus{};
    if (!hasBuilding(Smithy)) return outOfReach(160455);
    return hero.GetEquipBaseAttrAll(bonus.data()) ? gives(bonus) : outOfReach(NothingYet, true);
}

Part ofAlliance(Hero& hero) {
    constexpr int NoAlliance = 116813;
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    if (!alliance || alliance->consortiaId < 0) return {.why = GetTextInfo(NoAlliance), .isReached = true};
    return gives({hero.GetAttr(Attr_AllianceHP, true), hero.GetAttr(Attr_AllianceAttack, true)});
}

Part ofDice(Hero&) {
    if (!hasBuilding(PrayerHall)) return outOfReach(194588);
    HeroBonus bonus{};
    Player_Pandora::m_pThis->GetAddAttrAll(bonus.data());
    return gives(bonus);
}

// ---- to where a source is raised

template <E_MianRefreshType Page>
void toPage(Hero&) {
    FrameManager::m_pThis->PopFrame(HeroMainFrame::m_pThis, true, false);
    NC::Notify(4301, Page);
}

template <class Frame>
void toFrame(Hero&) {
    HeroPropertyDetailFrame::m_pThis->Close(false);
    Frame::m_pThis->Show();
}

void toNobility(Hero&) {
    FrameManager::m_pThis->PopToMain();
    NobilityNewFrame::m_pThis->Show(true);
}

void toStars(Hero& hero) {
    toPage<Refresh_Property>(hero);
    HeroUpgradeFrame::m_pThis->Show(&hero, Upgrade_Level, true);
}

void toPet(Hero& hero) {
    constexpr int NoHouse = 113050;
    hasBuilding(SuperPetHouse) ? toPage<Refresh_Pet>(hero) : MsgInfoFrame::m_pThis->ShowMsg(GetTextInfo(NoHouse));
}

constexpr HeroBonusSource Sources[] = {
    {Inscription, ofInscription, toPage<Refresh_Rune>},
    {34185, ofNobility, toNobility},
    {44410, ofRunes, toPage<Refresh_Rune>},
    {117701, ofSoulArms, toPage<Refresh_SoulArms>},
    {117737, ofSoulArmsPeak, toPage<Refresh_SoulArms>},
    {117798, ofSoul, toPage<Refresh_SoulArms>},
    {119001, ofSkins, toPage<Refresh_SkinTab>},
    {123011, ofFate, toPage<Refresh_FateTab>},
    {125617, ofCamp<Add_Protector>, toFrame<HeroCampFrame>},
    {2025, ofTopLevels, toStars},
    {113085, ofSuperPet, toPet},
    {2067, ofArtifact, toPage<Refresh_Artifact>},
    {2072, ofArtifactRefinement, toPage<Refresh_Artifact>},
    {2061, ofHelpers, [](Hero& hero) { HeroAidFrame::m_pThis->Show(&hero, true); }},
    {125724, ofCamp<Add_CampStar>, toFrame<HeroCampFrame>},
    {2420, ofArtifactRefinement, toPage<Refresh_Artifact>},
    {160351, ofEquipment, toPage<Refresh_Equip>},
    {116755, ofAlliance, nullptr},  // its screen comes with the alliance's technology
    {194501, ofDice, toFrame<PandoraPrayFrame>},
};

}  // namespace

std::span<const HeroBonusSource> HeroBonusSources() { return Sources; }
