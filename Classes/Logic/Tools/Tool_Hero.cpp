/*
 * Orders and filters hero lists, and picks the pictures and text ids that go with heroes. The
 * orders compare tuples built by strength, growth and rank, so the position of a field in the
 * tuple is its priority. The filters read the button's tag, and most reset it once it has run past
 * the last choice; apart from HeroFilter, they append to the list they are given. Heads and camp
 * badges go through showHead and showCamp, after the caller has settled whether a protector
 * counts.
 */
#include "Classes/Logic/Tools/Tool_Hero.h"

#include "Classes/DBC/StaticDB_Divinity.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroQuality.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Image.h"

namespace {

int divinityOf(const Hero* hero) { return hero->divinity ? hero->divinity->ID : 0; }  // rises with tier and step

// The key for sorting heroes; higher values come first.
auto strength(const Hero* hero) {
    // Fields are compared from left to right, so a hero of higher Quality comes first whatever the
    // levels. UnFight and Id are negated to put lower values first, and Id settles what is
    // otherwise a tie. The hero's info must not be null.
    const T_HeroInfo& info = *hero->info;
    return std::tuple(info.Quality, divinityOf(hero), hero->topLevel, info.Awake, hero->level, -info.UnFight, -info.Id);
}

auto growth(const Hero* hero) {
    const T_HeroInfo& info = *hero->info;
    return std::tuple(hero->topLevel, info.Awake, hero->level, -info.UnFight, -info.Id);
}

auto rank(const T_HeroInfo* info) { return std::tuple(info->Awake, info->Quality, -info->UnFight, -info->Id); }

bool canFight(const Hero* hero) { return hero && hero->info && !hero->info->UnFight; }
bool isFreeFor(const Hero* hero, Hero_SiteType site) { return hero->siteType == Site_None || hero->siteType == site; }

// An awakened purple hero shows under 1 but not under 2, while 3 and 4 ignore Awake. Filter 0
// lands in the default and keeps everyone.
bool matches(const T_HeroInfo& info, int filter) {
    switch (filter) {
        case 1:
            return info.Awake > 0;
        case 2:
            return info.Quality == Quality_Purple && info.Awake == 0;
        case 3:
            return info.Quality == Quality_Blue;
        case 4:
            return info.Quality == Quality_Green;
        default:
            return true;
    }
}

// The picture's path, with numbers from 1; "" for an unknown number.
std::string pick(std::initializer_list<const char*> names, int number, const char* folder) {
    // Checked before names is indexed, so 0, negative numbers and numbers past the end all give
    // "".
    const bool known = number >= 1 && number <= static_cast<int>(names.size());
    return known ? std::string(folder) + names.begin()[number - 1] + ".png" : "";
}

constexpr int Races = 5;
bool isRace(int race) { return race >= 1 && race <= Races; }

void showHead(D_Image* image, int race, bool coloured) {
    // A race outside 1 to 5 gets the plain head even when coloured is true, so callers may pass 0
    // for "no race".
    image->SetImage(coloured && isRace(race) ? "ui/res/head_bk_" + std::to_string(race) + ".png"
                                             : "ui/res/head_bk.png");
}

void showCamp(D_Image* image, int race, bool visible) {
    image->setVisible(visible);
    // There is no range check here: callers must pass visible only for races 1 to 5. A hidden
    // badge keeps its former picture.
    if (visible) image->SetImage("ui/res/Protector/icon_" + std::to_string(race) + ".png");
}

}  // namespace

// ---- orders

bool SortHero(const Hero* hero, const Hero* other) { return strength(hero) > strength(other); }

bool SortHeroCollect(const Hero* hero, const Hero* other) {
    // Only when both are locked or both are unlocked does strength decide.
    return hero->locked != other->locked ? hero->locked : SortHero(hero, other);
}

bool SortHeroLevel(const Hero* hero, const Hero* other) { return growth(hero) > growth(other); }
bool SortHeroInfo(const T_HeroInfo* hero, const T_HeroInfo* other) { return rank(hero) > rank(other); }

bool SortUnFightHero(const Hero* hero, const Hero* other) {
    // Unlike the other orders this one is ascending: heroes with the same Id stand together, the
    // lowest level first.
    return std::tuple(hero->info->Id, hero->level) < std::tuple(other->info->Id, other->level);
}

// ---- filters

void HeroFilter(HeroList& heroes, D_Canvas* button) {
    constexpr int Filters = 5;
    // The corrected tag is written back to the button, so a caller that raises it by one each time
    // goes round 0, 1, 2, 3, 4, 0.
    if (button->getTag() >= Filters) button->setTag(0);
    const int filter = button->getTag();
    button->Image("Img", "ui/res/herotag/herotag_%d.png", filter);
    std::erase_if(heroes, [&](const Hero* hero) { return !matches(*hero->info, filter); });
}

void HeroFilterSiteType(HeroList& heroes, Hero_SiteType site, const HeroMap& all) {
    for (const auto& [id, hero] : all)
        if (canFight(hero) && !hero->isPet && isFreeFor(hero, site)) heroes.push_back(hero);
    // Sorts the whole list, including heroes that were in it before the call. Heroes that compare
    // equal keep their order.
    std::ranges::stable_sort(heroes, SortHero);
}

// After the last preference list the button shows all heroes again.
static void startOver(D_Canvas* button) {
    // Tags 0 and 1 are the two valid states. Anything higher shows the message and goes back to 0,
    // so this has to run before the tag is read.
    if (button->getTag() <= 1) return;
    MsgInfoFrame::m_pThis->ShowMsgWithTextID(34872);
    button->setTag(0);
}

void HeroFilterByPreference(HeroList& heroes, D_Canvas* button, int preference) {
    startOver(button);
    const auto take = [&](Hero* hero) {
        if (hero && hero->IsFreeToFight()) heroes.push_back(hero);
    };
    if (button->getTag() == 1) {
        // The heroes stay in the order of the preference list, without sorting. If there is no
        // list at this index, nothing is added.
        if (const PreferData* chosen = GetMainPlayer()->GetPreferDataByIndex(preference))
            std::ranges::for_each(chosen->heroes, take);
        return;
    }
    for (const auto& [id, hero] : GetMainPlayer()->GetHeroList()) take(hero);
    std::ranges::stable_sort(heroes, SortHero);
}

void HeroFilterByType(HeroList& heroes, D_Canvas* button, Hero_SiteType site, const HeroMap& all) {
    startOver(button);
    // Comes after startOver, so that a tag just reset to 0 greys the picture as well.
    button->Grey("Img", button->getTag() == 0);
    if (button->getTag() == 0) return HeroFilterSiteType(heroes, site, all);
    MsgInfoFrame::m_pThis->ShowMsgWithTextID(34871);
    const PreferData* chosen = GetMainPlayer()->GetPreferSelectData();
    if (!chosen) return;
    // Keeps the order of the chosen list, but applies the same conditions as HeroFilterSiteType.
    // Null entries are skipped by canFight.
    for (Hero* hero : chosen->heroes)
        if (canFight(hero) && !hero->isPet && isFreeFor(hero, site)) heroes.push_back(hero);
}

// ---- heads and camps

bool HasHeroProtector(int race) { return isRace(race) && my<Player_HeroCamps>()->GetProtectorLvl(u8(race)) > 0; }

void SetHeroBkgByRace(D_Image* image, int race, bool onlyWithProtector) {
    showHead(image, race, !onlyWithProtector || HasHeroProtector(race));
}

void SetHeroBkgByHero(D_Image* image, const Hero* hero) {
    // Uses the protector level stored in the hero itself, whereas SetHeroBkg asks the player's own
    // camps. The race is read only if coloured, since hero or info may be null otherwise.
    const bool coloured = canFight(hero) && hero->protectorLevel > 0;
    showHead(image, coloured ? hero->info->Race : 0, coloured);
}

void SetHeroBkg(D_Image* image, const T_HeroInfo* info) {
    const bool coloured = info && !info->UnFight && HasHeroProtector(info->Race);
    showHead(image, coloured ? info->Race : 0, coloured);
}

void SetHeroCampByHero(D_Image* image, const Hero* hero) {
    // UnFight isn't tested here, so such a hero can show a badge although its head stays plain.
    const int race = hero && hero->info && hero->protectorLevel > 0 ? hero->info->Race : 0;
    showCamp(image, race, isRace(race));
}

void SetHeroCamp(D_Image* image, const T_HeroInfo* info) {
    // HasHeroProtector has already checked the range, so a race other than 0 is sure to have a
    // picture number.
    const int race = info && HasHeroProtector(info->Race) ? info->Race : 0;
    showCamp(image, race, race != 0);
}

// ---- pictures and texts

std::string GetHeroAwakeResources(int level) {
    return pick({"awake1", "awake2", "awake3", "awake4", "awake5"}, level, "ui/res/hero/");
}

std::string GetHeroNewAwakeResources(int awake) {
    // Unlike the pictures from pick, this has no empty result: any value but 1 and 2 gives star01.
    return awake == 1   ? "ui/res/common/star02.png"
           : awake == 2 ? "ui/res/common/star03.png"
                        : "ui/res/common/star01.png";
}

// Pets are told apart by Id alone: 40000 is still a hero, 40001 is a pet.
static bool isPet(const T_HeroInfo& hero) { return hero.Id > 40000; }

static std::string pictureOf(const T_HeroInfo& hero, const char* ofHero, const char* ofPet) {
    return FormatText(isPet(hero) ? ofPet : ofHero, {hero.Icon_a.data()});
}

std::string GetHeroPicture(const T_HeroInfo& hero) { return pictureOf(hero, "icon/heronew/%s.png", "icon/pet/%s.png"); }
std::string GetHeroCardIcon(const T_HeroInfo& hero) {
    return pictureOf(hero, "icon/heronew/%s_m.png", "icon/pet/%s_s.png");
}
std::string GetHeroHeadIcon(const T_HeroInfo& hero) {
    return pictureOf(hero, "icon/heronew/%s_s.png", "icon/pet/%s_s.png");
}

std::string GetHeroPortrait(const T_HeroInfo& hero, const char* size) {
    return FormatText("icon/%s/%s%s.png", {isPet(hero) ? "pet" : "hero", hero.Icon_a.data(), size});
}

std::string Tool_GetIconBoxBKG(int quality) {
    constexpr const char* colors[] = {"green", "blue", "purple", "orange", "red"};
    // An unknown quality gets the frame "box_empty", not an empty path.
    const bool known = quality >= 1 && quality <= 5;
    return FormatText("ui/res/common/box_%s.png", {known ? colors[quality - 1] : "empty"});
}

std::string GetHeroTitleResources(int) { return "ui/res/hero/hero_title.png"; }

std::string GetHeroHolyBkg(int grade) {
    return pick({"box_green", "box_blue", "box_purple", "box_orange"}, grade, "ui/res/common/");
}

std::string GetWeaponQualityBg(int grade) {
    return pick({"bottom_green", "Bottom_blue", "Bottom_purple", "Bottom_orange"}, grade, "ui/res/Forge/");
}

std::string GetWeaponQualityBg2(int grade) {
    return pick({"discount_green", "Discount_blue", "Discount_purple", "discount_orange"}, grade, "ui/res/Forge/");
}

std::string GetHeroAttrIcon(E_HERO_ATTR_TYPE attribute) {
    // The enum counts from 0 and pick from 1. The value 7 becomes 8, past the seven names, and
    // gives "".
    return pick({"HP", "Attack", "Tenacity", "Hit_DMG", "Dodge", "ACC", "CRIT"}, attribute + 1, "ui/res/soldier/");
}

int GetHeroAttrText(E_HERO_ATTR_TYPE attribute) {
    // Must stay in the same order as the names in GetHeroAttrIcon, as both are indexed by the
    // attribute.
    constexpr std::array texts{1001, 1007, 34574, 34573, 34571, 34570, 34572};
    return attribute >= 0 && attribute < static_cast<int>(texts.size()) ? texts[attribute] : 0;
}
