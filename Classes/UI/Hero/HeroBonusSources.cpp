/*
 * Collects every source that can strengthen a hero, and for each one a function that works out its
 * present bonus and another that leads to the screen where it is raised. The first kind returns a
 * Part: a bonus, or the reason why there is none, with the level, the highest bonus and whether a
 * way is offered. The second kind goes back to the right screen first and then opens the page. The
 * table at the end joins both, and callers see just that table.
 */
#include "Classes/UI/Hero/HeroBonusSources.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Artifact.h"
#include "Classes/DBC/StaticDB_Camp.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/StaticDB_SuperPet.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/City/Player_Building.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Hero/Player_HeroFate.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewTechFrame.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "Classes/UI/Event/FateDice/PandoraPrayFrame.h"
#include "Classes/UI/Hero/HeroAidFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "Classes/UI/Hero/HeroPropertyDetailFrame.h"
#include "Classes/UI/Hero/HeroUpgradeFrame.h"
#include "Classes/UI/Hero/HostPage.h"
#include "Classes/UI/HeroArtifact/HeroArtifactRefreshFrame.h"
#include "Classes/UI/HeroCamp/HeroCampFrame.h"
#include "Classes/UI/HeroRune/HeroRuneUpgradeFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/Profile/NobilityNewFrame.h"

namespace {

using Part = HeroBonusPart;

constexpr int NothingYet = 2044;

// The state keeps its default here, unlike in empty, which marks a source that is open to the hero
// but gives nothing so far.
Part outOfReach(int why, bool canGo = false) { return {.why = GetTextInfo(why), .canGo = canGo}; }
Part empty(bool canGo) { return {.why = GetTextInfo(NothingYet), .state = Part::Nothing, .canGo = canGo}; }

// Counts as giving even if all values are 0; use gives where an empty bonus should be reported as
// such.
Part shown(const HeroBonus& bonus) { return {.bonus = bonus, .state = Part::Gives, .canGo = true}; }

Part gives(const HeroBonus& bonus, bool canGo = true) {
    return bonus == HeroBonus{} ? empty(canGo) : Part{.bonus = bonus, .state = Part::Gives, .canGo = canGo};
}

std::string outOf(int level, int most) {
    constexpr int OutOf = 123;
    return FormatText(GetTextInfo(OutOf), {level, most});
}

// The bonus of a source with levels: the present one, and that of its last level.
Part ofLevel(const HeroBonus& bonus, const HeroBonus& most, int level, int last) {
    // At the last level no way is offered, as nothing can be raised there: 7 of 10 leads on, 10 of
    // 10 doesn't.
    Part part = gives(bonus, level < last);
    part.level = outOf(level, last);
    // The level is shown even without a bonus, the highest bonus only beside a present one.
    if (part.state == Part::Gives) part.most = most;
    return part;
}

bool hasBuilding(u16 base) { return GetMainPlayer()->GetBuildingByBaseId(base); }
bool isGreatFighter(const Hero& hero) { return !hero.info->UnFight && hero.info->Quality >= Quality_Purple; }

// ---- inscriptions, runes and nobility

constexpr int Inscription = 44369, RaisedInscription = 2081;

// The inscription counts in two stretches, up to the breach level and beyond it, and each is shown
// with a count of its own. The conditions on the hero come first, because the level means nothing
// without them.
Part ofInscription(Hero& hero) {
    if (hero.info->UnFight) return outOfReach(34338);
    if (hero.info->Star < 4) return outOfReach(44370);
    const T_InscriptionLvlInfo* now = StaticDB::GetInscriptionLvlInfo(hero.inscriptionLevel);
    if (!hero.inscriptionLevel || !now) return empty(true);
    // Finds the last level by asking for the next one until there is none, so the levels in the
    // table must follow each other without gaps.
    u8 last = hero.inscriptionLevel;
    while (StaticDB::GetInscriptionLvlInfo(u8(last + 1))) ++last;
    const T_InscriptionLvlInfo* most = StaticDB::GetInscriptionLvlInfo(last);
    const int breach = StaticDB::GetInscriptionBreachLvl();
    // With a breach at 40 and a last level of 60, level 40 still reads 40 of 40, while level 45
    // reads 5 of 20 under the other title. The highest bonus is that of level 60 in both cases.
    const bool isRaised = now->Lvl > breach;
    return {.bonus = {u32(now->Hp), u32(now->Attack)},
            .state = Part::Gives,
            .canGo = hero.inscriptionLevel != last,
            .level = isRaised ? outOf(now->Lvl - breach, last - breach) : outOf(now->Lvl, breach),
            .most = {u32(most->Hp), u32(most->Attack)},
            .title = isRaised ? RaisedInscription : 0};
}

// The hero already carries this bonus, so it is only read; a way is offered even when it is 0.
Part ofNobility(Hero& hero) { return gives(hero.add[Add_Nobility]); }

// Runes depend on the inscription: without four stars, or at an inscription level whose LvlMax is
// 0, they are refused before the slots are read.
Part ofRunes(Hero& hero) {
    constexpr int NoRunes = 2045;
    if (hero.info->UnFight) return outOfReach(2053);
    const T_InscriptionLvlInfo* inscription = StaticDB::GetInscriptionLvlInfo(hero.inscriptionLevel);
    if (hero.info->Star < 4 || !hero.inscriptionLevel || !inscription || !inscription->LvlMax)
        return outOfReach(NoRunes);
    HeroBonus bonus{};
    // Adds both slots; one without a known rune adds nothing. If both are empty, gives turns the
    // sum into a reason.
    for (size_t slot = 0; slot < 2; ++slot)
        if (const T_EquipmentLvlInfo* rune = StaticDB::GetRunesLvlInfoById(hero.GetPosys()[slot])) {
            bonus[0] += rune->Hp;
            bonus[1] += rune->Attack;
        }
    return gives(bonus);
}

// ---- soul arms

constexpr int OnlyGreatOnes = 2049, NotAwake = 117759, NoArms = 117704;

// The reasons go from the hero to his awakening to the arms, so the player reads the first
// condition that fails.
Part ofSoulArms(Hero& hero) {
    if (!isGreatFighter(hero)) return outOfReach(117702);
    if (!hero.info->Awake) return outOfReach(117703);
    // A missing weapon and a level without data both end as null and share one reason.
    const SoulArmsLVInfo* level = hero.soulArms ? StaticDB::GetSoulArmsLVInfo(hero.soulArms->level) : nullptr;
    if (!level) return outOfReach(NoArms);
    const int last = StaticDB::GetSoulArmsMaxLvl();
    const SoulArmsLVInfo* most = StaticDB::GetSoulArmsLVInfo(u8(last));
    return ofLevel({u32(level->Hp), u32(level->Attack)},
                   most ? HeroBonus{u32(most->Hp), u32(most->Attack)} : HeroBonus{}, level->Lv, last);
}

// All attributes that were drawn, and the highest values that they can reach together.
Part ofSoulArmsPeak(Hero& hero) {
    if (!isGreatFighter(hero)) return outOfReach(OnlyGreatOnes);
    if (!hero.info->Awake) return outOfReach(NotAwake);
    if (!hero.soulArms) return outOfReach(NoArms);
    if (!hero.soulArms->plus) return outOfReach(NotAwake);
    HeroBonus bonus{};
    Player_SoulArms::GetSoulArmsTopAttrAdd(hero.soulArms, bonus.data(), false);
    const std::array<u8, 6> drawn = hero.soulArms->refine;
    // The count is held to the size of the array, so that a larger one doesn't read past its end.
    // Ids without data are skipped.
    for (size_t i = 0; i < std::min<size_t>(hero.soulArms->refineCount, drawn.size()); ++i)
        if (const SoulArmsRefineAttrbute* attribute = StaticDB::GetSoulArmsRefrineAttributeByID(drawn[i])) {
            const SoulArmsValues values = attribute->Values();
            // Adds on top of what GetSoulArmsTopAttrAdd wrote, so the bonus must not be cleared in
            // between. The values must be in the order of HeroBonus.
            for (size_t place = 0; place < values.size(); ++place) bonus[place] += u32(values[place]);
        }
    return shown(bonus);
}

Part ofSoul(Hero& hero) {
    constexpr int NoSoul = 180008;
    if (!isGreatFighter(hero)) return outOfReach(OnlyGreatOnes);
    // The order of the tests matters, since soulArms may be null. Whatever is missing, the level
    // becomes 0 and one reason covers all cases.
    const bool isActive = hero.info->Awake && hero.soulArms && hero.soulArms->plus;
    const int level = isActive ? hero.soulArms->soulLevel : 0;
    if (!level) return outOfReach(NoSoul);
    HeroBonus bonus{};
    StaticDB::GetSoulAttrAdd(u8(level), bonus.data());
    Part part = shown(bonus);
    part.level = outOf(level, StaticDB::GetSoulMaxLvl());
    return part;
}

// ---- artifacts

const T_Artifact* levelOf(const Hero& hero) {
    // Null without an artifact and also when its level has no data, so callers must test the
    // result. The table depends on the artifact type, which follows from the hero's quality.
    return hero.artifact ? StaticDB::GetArtifactByLevel(ArtifactTypeOf(hero.info->Quality), hero.artifact->level)
                         : nullptr;
}

Part ofArtifact(Hero& hero) {
    // A purple fighter without an artifact gets a different reason from heroes of other kinds.
    if (!hero.artifact) return outOfReach(hero.info->Quality == Quality_Purple && !hero.info->UnFight ? 2079 : 125721);
    const T_Artifact* level = levelOf(hero);
    // The artifact exists although its level has no data, so the way to its page stays open.
    if (!level) return outOfReach(NothingYet, true);
    Part part = shown({u32(level->Hp), u32(level->Attack)});
    part.level = outOf(level->Lv, StaticDB::GetArtifactMaxLevel(ArtifactTypeOf(hero.info->Quality)));
    return part;
}

// The attributes that were drawn, without those of the level.
HeroBonus drawnOf(const Hero& hero) {
    HeroBonus bonus{};
    Player_Artifact::GetArtifactAttrAdd(hero.artifact, bonus.data());
    if (const T_Artifact* level = levelOf(hero)) {
        // The total includes what the level gives, and that is already shown by ofArtifact. Of
        // 1500 HP with 1000 from the level, 500 remain as drawn.
        bonus[0] -= u32(level->Hp);
        bonus[1] -= u32(level->Attack);
    }
    return bonus;
}

// As above, but the text names a level that must be reached first.
Part outOfReach(int why, int level, bool canGo) {
    return {.why = FormatText(GetTextInfo(why), {level}), .canGo = canGo};
}

Part ofArtifactRefinement(Hero& hero) {
    constexpr int FreshAt = 2068, NoArtifact = 125722;
    const bool isPurple = hero.info->Quality == Quality_Purple && !hero.info->UnFight;
    if (!hero.artifact && !isPurple) return outOfReach(NoArtifact);
    const int needed = StaticDB::GetArtifactRules(ArtifactTypeOf(hero.info->Quality)).ClearCon;
    // A purple fighter without an artifact also gets here and reads the level he will need; the
    // way is offered only once he has one.
    if (!hero.artifact || !hero.artifact->attributeCount) return outOfReach(FreshAt, needed, hero.artifact);
    return shown(drawnOf(hero));
}

// The artifact's stars add a part of the attributes that were drawn.
Part ofArtifactStars(Hero& hero) {
    constexpr int StarAt = 2419, NoArtifact = 125722;
    const E_ArtifactType type = ArtifactTypeOf(hero.info->Quality);
    const bool hasStar = hero.artifact && hero.artifact->star;
    if (!hasStar && !isGreatFighter(hero)) return outOfReach(NoArtifact);
    const T_ArtifactStar* first = StaticDB::GetHerArtifactStarInfo(1, type);
    // Without drawn attributes there is nothing for a star to add to, so a starred artifact is
    // refused too, but with a way to its page. The level is 0 if there is no data for the first
    // star.
    if (!hasStar || !hero.artifact->attributeCount) return outOfReach(StarAt, first ? first->Lv : 0, hasStar);
    Part part{.canGo = true, .level = outOf(hero.artifact->star, StaticDB::GetTypeStarMax(type))};
    // The state depends on the star having data, not on the values, which are filled in either
    // way.
    if (StaticDB::GetHerArtifactStarInfo(hero.artifact->star, type)) part.state = Part::Gives;
    Player_Artifact::GetArtifactAttrStarAdd(hero.artifact, part.bonus.data());
    return part;
}

// ---- looks, fates, camps, stars and pets

Part ofSkins(Hero& hero) {
    if (!StaticDB::HasHeroSkin(hero.info->Mark) || hero.info->UnFight) return outOfReach(2046);
    return gives(hero.add[Add_Skin]);
}

Part ofFate(Hero& hero) {
    if (hero.info->UnFight) return outOfReach(123098);
    // Tells how much power opens the feature, so this case can't use a fixed text.
    if (!Player_Power::m_pThis->IsFeatureOpen(Feature_Fates))
        return {.why = FormatText(GetTextInfo(Phrase::NeedsPower),
                                  {Player_Power::m_pThis->GetFeatureOpenBattlePower(Feature_Fates)})};
    if (!hero.fateLevel) return outOfReach(123019);
    const auto at = [&](int level) {
        // The buffer is longer than HeroBonus, as one more value is written than it can take.
        // Writing straight into the bonus would run past its end, so only the values that fit are
        // copied.
        std::array<u32, 8> values{};  // the last value is a number of skill levels
        Player_HeroFate::GetHeroFateAttr(values.data(), hero.info->Mark, u8(level));
        HeroBonus bonus;
        std::copy_n(values.begin(), bonus.size(), bonus.begin());
        return bonus;
    };
    const int last = Player_HeroFate::GetMaxLv(hero.info->Mark);
    // The same function is read twice, for the present level and for the last, so both bonuses are
    // comparable.
    return ofLevel(at(hero.fateLevel), at(last), hero.fateLevel, last);
}

// The reason why camps give the hero nothing.
std::optional<Part> withoutCamp(const Hero& hero) {
    if (!StaticDB::GetHeroCampInfo(hero.info->Race)) return outOfReach(2052);  // heroes of an alliance have no camp
    if (!hasBuilding(Base_HeroCamp)) return outOfReach(125643);
    if (!Player_Camp::m_pThis->IsCampProtectorActive()) return outOfReach(125668);
    return std::nullopt;
}

int protectorOf(const Hero& hero) { return my<Player_HeroCamps>()->GetProtectorLvl(hero.info->Race); }

Part ofProtector(Hero& hero) {
    // Must come first: it also makes sure that the camp has data, which the next line uses without
    // a test.
    if (const auto none = withoutCamp(hero)) return *none;
    const int last = int(StaticDB::GetHeroCampInfo(hero.info->Race)->levels.size());
    // Longer than HeroBonus for the same reason as in ofFate.
    std::array<u32, 8> most{};
    StaticDB::GetHeroProtectorAttrValue(most.data(), hero.info->Race, u8(last));
    HeroBonus highest;
    std::copy_n(most.begin(), highest.size(), highest.begin());
    return ofLevel(hero.add[Add_Protector], highest, protectorOf(hero), last);
}

Part ofCampStars(Hero& hero) {
    constexpr int TooLow = 2093;
    if (const auto none = withoutCamp(hero)) return *none;
    // The way is offered although the stars are closed, since it leads to the camp, where the
    // protector can be raised.
    if (protectorOf(hero) < StaticDB::GetCampStarOpenLevel()) return outOfReach(TooLow, true);
    const HeroBonus& bonus = hero.add[Add_CampStar];
    return bonus == HeroBonus{} ? outOfReach(NothingYet, true) : gives(bonus);
}

Part ofTopLevels(Hero& hero) {
    if (!isGreatFighter(hero)) return outOfReach(2051);
    if (!hero.IsCanPeakLevel()) return outOfReach(2050);
    const int last = int(StaticDB::GetTopLevelInfos().size());
    // At the last entry no way is offered, as with ofLevel.
    Part part = gives(hero.add[Add_TopLevel], hero.topLevel < last);
    // Without a bonus there is neither a level nor a highest bonus to show.
    if (part.bonus == HeroBonus{}) return part;
    // topLevel is a place among the entries, while the player reads the Lv of that entry; a place
    // without data, such as one not reached yet, reads as 0.
    const auto star = [](int level) {
        const TopLevelInfo* top = StaticDB::GetTopLevelInfoByLvl(level);
        return top ? int(top->Lv) : 0;
    };
    part.level = outOf(star(hero.topLevel), star(last));
    StaticDB::GetHeroTopLevelAttr(part.most.data(), u16(last));
    return part;
}

Part ofSuperPet(Hero& hero) {
    // An ordinary pet is treated like none at all; its strength isn't part of this source.
    if (!hero.pet || !Player_Pet::IsSuperPet(hero.pet->info)) return outOfReach(NothingYet);
    Part part = shown(hero.GetSuperPetAttrAdd());
    part.level = outOf(hero.pet->GetPetLvl(), StaticDB::GetSuperPetLevels());
    return part;
}

// ---- bonuses from other heroes and from the city

Part ofHelpers(Hero& hero) {
    HeroBonus bonus{};
    if (hero.info->Quality <= Quality_Purple) return outOfReach(125720);
    // The result tells whether any helper gave something. If not, the way leads to the screen
    // where helpers are chosen, and that screen sums them up with the same call.
    return hero.GetRedHeroAttrAll(bonus.data()) ? shown(bonus) : outOfReach(125723, true);
}

Part ofEquipment(Hero& hero) {
    HeroBonus bonus{};
    if (!hasBuilding(Base_Smithy)) return outOfReach(160455);
    // The smithy is checked first, so that a missing building isn't reported as missing equipment.
    return hero.GetEquipBaseAttrAll(bonus.data()) ? shown(bonus) : outOfReach(NothingYet, true);
}

// False in the game state in which alliance technology has no effect.
bool hasTechnology() {
    constexpr u32 WithoutEffect = 5;
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    // A player without an alliance passes, so that ofAlliance can say why there is no bonus.
    return !alliance || alliance->tech.state != WithoutEffect;
}

Part ofAlliance(Hero& hero) {
    constexpr int NoAlliance = 116813;
    const MSG_RESP_CONSORTIAMYSELF* alliance = GetMainPlayer()->GetConsortiaMySelf();
    // A negative id also means that the player is in no alliance. No way is offered, since there
    // is no technology to open.
    if (!alliance || alliance->consortiaId < 0) return {.why = GetTextInfo(NoAlliance), .state = Part::Nothing};
    return gives({hero.GetAttr(Attr_AllianceHP, true), hero.GetAttr(Attr_AllianceAttack, true)});
}

Part ofDice(Hero&) {
    if (!hasBuilding(Base_Well)) return outOfReach(194588);
    HeroBonus bonus{};
    Player_Pandora::m_pThis->GetAddAttrAll(bonus.data());
    Part part = bonus == HeroBonus{} ? outOfReach(NothingYet) : shown(bonus);
    // Overwrites what the helpers chose: whether the way is open depends on the event, not on the
    // bonus. A bonus can thus be shown without a way.
    part.canGo = GameFrame::m_pThis->IsOpenTeamActivity(Function_FateDice);
    return part;
}

// ---- to where a source is raised

void toHero() { FrameManager::m_pThis->PopFrame(HeroMainFrame::m_pThis, true, false); }

// Goes back to the hero's screen before the notice is sent, so that the wanted page opens there.
template <E_MianRefreshType Page>
void toPage(Hero&) {
    toHero();
    NC::Notify(HeroPageWanted, Page);
}

void toInscription(Hero& hero) {
    toPage<Refresh_Rune>(hero);
    // Opens over the rune page, so closing it leaves the player on the matching page; toSoulArms
    // and toRefinement work the same way.
    HeroRuneUpgradeFrame::m_pThis->Show(&hero, true);
}

template <E_HeroSoulArms_Tab Tab>
void toSoulArms(Hero& hero) {
    toPage<Refresh_SoulArms>(hero);
    HeroSoulArmsFrame::m_pThis->Show(&hero, Tab, true);
}

template <class Frame>
void toFrame(Hero&) {
    // The details are closed before the other screen opens, so they don't remain beneath it.
    HeroPropertyDetailFrame::m_pThis->Close(false);
    Frame::m_pThis->Show();
}

void toDice(Hero& hero) {
    constexpr int NoWell = 194588;
    // Checks the building again at the tap; the screen opens only if nothing was refused.
    if (!Refuse(!my<Player_Building>()->IsBuilt(Base_Well), NoWell)) toFrame<PandoraPrayFrame>(hero);
}

void toNobility(Hero&) {
    FrameManager::m_pThis->PopToMain();
    NobilityNewFrame::m_pThis->Show(true);
}

void toStars(Hero& hero) {
    toHero();
    HeroUpgradeFrame::m_pThis->Show(&hero, Upgrade_Level, true);
}

void toCamp(Hero& hero) {
    toFrame<HeroCampFrame>(hero);
    HeroCampFrame::m_pThis->SetCurHeroCampId(hero.info->Race);
    // Both camp sources lead here. The stars are opened from the same protector level at which
    // ofCampStars stops refusing; below it the frame keeps its own tab.
    if (protectorOf(hero) >= StaticDB::GetCampStarOpenLevel()) HeroCampFrame::m_pThis->ChangeTab(CampTab_Stars);
}

void toRefinement(Hero& hero) {
    toPage<Refresh_Artifact>(hero);
    HeroArtifactRefreshFrame::m_pThis->Show(hero.id);
}

void toPet(Hero& hero) {
    // Without the building there is no page to open, so the details stay and a message explains
    // why.
    hasBuilding(Base_PetHouse) ? toPage<Refresh_Pet>(hero)
                               : MsgInfoFrame::m_pThis->ShowMsg(GetTextInfo(Phrase::NoPetHouse));
}

void toTechnology(Hero&) {
    HeroPropertyDetailFrame::m_pThis->Close(false);
    ConsortiaNewTechFrame::m_pThis->ShowPerson(true);
}

// Each entry holds a text id, the function for the bonus and the way to raise it; the order here
// is the order in which callers get the sources. Alliance technology adds a condition of its own.
// A new source needs both functions, and its way must work whenever its Part sets canGo.
constexpr HeroBonusSource Sources[] = {
    {Inscription, ofInscription, toInscription},
    {34185, ofNobility, toNobility},
    {44410, ofRunes, toPage<Refresh_Rune>},
    {117701, ofSoulArms, toPage<Refresh_SoulArms>},
    {117737, ofSoulArmsPeak, toSoulArms<SoulArms_RefineTab>},
    {117798, ofSoul, toSoulArms<SoulArms_SoulTab>},
    {119001, ofSkins, toPage<Refresh_SkinTab>},
    {123011, ofFate, toPage<Refresh_FateTab>},
    {125617, ofProtector, toCamp},
    {2025, ofTopLevels, toStars},
    {113085, ofSuperPet, toPet},
    {2067, ofArtifact, toPage<Refresh_Artifact>},
    {2072, ofArtifactRefinement, toRefinement},
    {2061, ofHelpers, [](Hero& hero) { HeroAidFrame::m_pThis->Show(&hero, true); }},
    {125724, ofCampStars, toCamp},
    {2420, ofArtifactStars, toPage<Refresh_Artifact>},
    {160351, ofEquipment, toPage<Refresh_Equip>},
    {116755, ofAlliance, toTechnology, hasTechnology},
    {194501, ofDice, toDice},
};

}  // namespace

// The span points into a constant table that lasts as long as the program, so callers may keep it
// and have nothing to free.
std::span<const HeroBonusSource> HeroBonusSources() { return Sources; }
