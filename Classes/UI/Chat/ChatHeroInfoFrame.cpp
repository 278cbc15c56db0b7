/*
 * Shows one hero in a window, taken either from a list that can be paged through or from a battle
 * record. Both ways build a temporary Hero, from which _fillHeroInfo fills the window before
 * destroying it. What is needed later is kept apart: m_info for the effect, and the ids of skills,
 * runes and soul arms as tags of their slots, where a tap looks them up again. The entrance
 * animation runs once on opening, after the data is filled in; paging only replaces the data and
 * restarts the effect.
 */
#include "Classes/UI/Chat/ChatHeroInfoFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Equipment.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_Skill.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/DBC/StaticDB_Talent.h"
#include "Classes/DBC/StaticDB_TopLevel.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/Player_HeroCamps.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/NetCenter/BattleHero.h"
#include "Classes/UI/Chat/ChatFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Label.h"

using namespace engine;

// _explain tells the kinds of slot apart by their place here, 2 and 3 for runes and 4 for soul
// arms, and compares pointers, not text. Keep the order, and pass on only pointers from this
// array.
constexpr const char* Slots[] = {"#SkillInfoCanvs", "#TalentCanvs", "#PosyCanvs", "#RunesCanvs", "#SoulArmsCanvs"};

// Some layouts have the ground of the text apart from it.
static void showText(D_Paths& card, bool isShown) {
    card.Visible("#InfoCanvas", isShown);
    if (D_Control* ground = card.GetControl("#InfoBgCanvas")) ground->setVisible(isShown);
}

void ChatHeroInfoFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);  // gets touches before the screen below
    const auto close = [this] {
        PlayClickSound();
        Close(false);
    };
    Click("ImgBkg", close, Audio_None);
    for (const char* slot : Slots) {
        const auto explain = [this, slot] { _explain(slot); };
        // _explain plays the click sound itself, so the control stays silent.
        Click(slot, explain, Audio_None);
    }
    Click("#BtnLast", [this] { _showOther(-1); });
    Click("#BtnNext", [this] { _showOther(1); });
    HideLeftovers({"#StarCanvs.TopLevelImg"});
}

void ChatHeroInfoFrame::_setText() {
    constexpr std::pair<const char*, int> Texts[] = {{"Tenacity", 34574}, {"Hit", 34573},    {"Crit", 34572},
                                                     {"Dodge", 34571},    {"Roquet", 34570}, {"Atk", 1007},
                                                     {"Hp", 1001}};
    for (auto [label, text] : Texts) TextId(std::string("#BaseAtrCanvs.") + label, text);
    TextId("#TouchTip", Phrase::TapBeside);
}

void ChatHeroInfoFrame::_initData() { SetImageAllyVisible(false); }

// ---- the heroes to show

void ChatHeroInfoFrame::Show(std::vector<SOCIAL_HEROINFO> heroes, size_t index) {
    // The check of the index also turns away an empty list, so _show can rely on a valid m_index.
    if (IsShow() || index >= heroes.size()) return;
    m_heroes = std::move(heroes);
    m_index = index;
    Show();
    // The window may not have opened, and then there is nothing to fill or animate.
    if (!IsShow()) return;
    _show();
    _enterAnimation();
}

void ChatHeroInfoFrame::Show(const MSG_BATTLE_HERO_INFO& record) {
    if (IsShow()) return;
    // A record has no neighbours to page to. _showOther divides by the size of this list, so its
    // buttons have to stay hidden while the list is empty.
    m_heroes.clear();
    Show();
    if (!IsShow()) return;
    Visible({{"#BtnLast", false}, {"#BtnNext", false}});
    showText(*this, false);
    Hero* hero = BattleHeroToHero(record);
    if (!hero) return;
    _fillHeroInfo(hero);
    _enterAnimation();
}

void ChatHeroInfoFrame::_show() {
    const bool hasOthers = m_heroes.size() > 1;
    Visible({{"#BtnLast", hasOthers}, {"#BtnNext", hasOthers}});
    // An open explanation would belong to the hero shown before.
    showText(*this, false);
    if (Hero* hero = CreateSocialHero(m_heroes[m_index])) _fillHeroInfo(hero);
}

void ChatHeroInfoFrame::_showOther(int step) {
    PlayClickSound();  // even if the button itself is silent
    // Adding the size first keeps the step back from going below zero: with 3 heroes, index 0 and
    // step -1 give 2, and index 2 and step 1 give 0.
    m_index = (m_index + m_heroes.size() + step) % m_heroes.size();
    _show();
    _playHeroEffect();
}

// The argument is ignored. The effect is stopped before the base class closes the window, and the
// chat's edit boxes are switched on again afterwards.
void ChatHeroInfoFrame::Close(bool) {
    if (!IsShow()) return;
    _stopUIEffect("#DisplayCanvas.HeroIcon");
    BaseFrame::Close(false);
    ChatFrame::m_pThis->SetAllEditBox(true);
}

// ---- data of the hero, who is created only for this window

void ChatHeroInfoFrame::_fillHeroInfo(Hero* hero) {
    constexpr const char* Grounds[] = {"green", "blue", "purple", "red"};
    // m_info is read again by _playHeroEffect after the hero is destroyed, so it has to point to
    // data that the hero doesn't own.
    const T_HeroInfo& info = *(m_info = hero->info);
    Image("#DisplayCanvas.HeroIcon", GetHeroPicture(info));
    TextId("#DisplayCanvas.Name", info.NameID);
    // The range is checked before the conversion to u8, which would turn a value such as 257 into
    // 1.
    const bool knowsCamp = info.Race >= 1 && info.Race <= 5 && my<Player_HeroCamps>()->GetProtectorLvl(u8(info.Race));
    Get("#DisplayCanvas.ImageCamp")->stopAllActions();  // the entrance may still be about to show another hero's
    Visible("#DisplayCanvas.ImageCamp", knowsCamp);
    if (knowsCamp) Image("#DisplayCanvas.ImageCamp", "ui/res/Protector/icon_%d.png", info.Race);
    // Qualities 0 to 3 have a ground of their own; any higher one gets an empty picture name.
    Image("#DisplayCanvas.NameBG", info.Quality < std::size(Grounds)
                                       ? FormatText("ui/res/HeroNew/quality_%s.png", {Grounds[info.Quality]})
                                       : "");
    _fillStars(hero);
    _fillAttributes(hero);
    _fillSkills(hero);
    _fillRunes(hero);
    // The hero ends here, so this comes after all the fill methods, and callers must not use their
    // pointer afterwards.
    GameObjectManager::m_pThis->DestoryObject(hero);
}

// A hero with a known peak level shows that level in place of the star number and has no awakening
// picture. Level 0 or one that isn't in the table leads back to the ordinary stars.
void ChatHeroInfoFrame::_fillStars(Hero* hero) {
    const TopLevelInfo* peak =
        hero->IsCanPeakLevel() && hero->topLevel ? StaticDB::GetTopLevelInfoByLvl(hero->topLevel) : nullptr;
    Text("#StarCanvs.LvlLabel", "Lv%d", hero->level);
    Visible("#StarCanvs.AwakeImg", !peak);
    if (!peak) Image("#StarCanvs.AwakeImg", GetHeroAwakeResources(hero->info->Awake));
    Text("#StarCanvs.StarNumLabel", "%d", peak ? peak->Lv : hero->info->Star);
    Image("#StarCanvs.StarImg", hero->GetAwakeStarIcon());
    Visible("#StarCanvs.StarImg");
}

void ChatHeroInfoFrame::_fillAttributes(Hero* hero) {
    const auto withBonus = [this](const std::string& label, u32 value, u32 bonus) {
        auto* base = Get<D_Label>("#BaseAtrCanvs." + label);
        base->SetText(int(value));
        // The name of the second label is derived from the first: AtkNumLabel is cut to Atk and
        // becomes AtkNumAddLabel.
        const std::string more = "#BaseAtrCanvs." + label.substr(0, label.find("Num")) + "NumAddLabel";
        Text(more, bonus ? FormatText("+%d", {bonus}) : "");
        // The bonus is placed after the base value has its text, as the room it takes depends on
        // the number.
        PlaceAfter(base, Get(more), 10);
    };
    withBonus("AtkNumLabel", hero->GetAttack(), hero->GetAttackAdd(true));
    withBonus("HpNumLabel", hero->GetMaxHP(), hero->GetHpAdd(true));
    constexpr std::pair<const char*, Hero_Attr> Values[] = {{"TenacityValue", Attr_Tenacity},
                                                            {"HitValue", Attr_HitDamage},
                                                            {"CritValue", Attr_Critical},
                                                            {"DodgeValue", Attr_Dodge},
                                                            {"RoquetValue", Attr_Accuracy}};
    // One distance serves all five attributes, so in Hero_Attr the added values must follow the
    // same order as the plain ones. A new entry in the table has to fit this too.
    constexpr int ToAdded = Attr_TenacityAdd - Attr_Tenacity;
    for (auto [label, attribute] : Values)
        Text(std::string("#BaseAtrCanvs.") + label, "%d",
             hero->GetAttr(attribute, true) + hero->GetAttr(Hero_Attr(attribute + ToAdded), true));
}

// The tag is what _explain reads on a tap, with 0 for an empty slot. An empty picture name leaves
// the old image in place, so callers have to hide it if it no longer applies.
void ChatHeroInfoFrame::_fillSlot(const char* slot, int id, const std::string& picture, const std::string& level) {
    Get(slot)->setTag(id);
    if (!picture.empty()) Image(std::string(slot) + ".Img", picture);
    Text(std::string(slot) + ".Label", level);
}

void ChatHeroInfoFrame::_fillSkills(Hero* hero) {
    const auto picture = [](const T_SkillInfo* skill) {
        return skill ? FormatText("icon/skillnew/%s.png", {skill->Icon.data()}) : "";
    };
    const auto level = [](int number) { return FormatText(GetTextInfo(Phrase::ShortLevel), {number}); };
    const T_SkillInfo* skill = StaticDB::GetSkillInfo(hero->GetSkillId());
    _fillSlot("#SkillInfoCanvs", skill ? skill->Id : 0, picture(skill), skill ? level(skill->Lvl) : "");
    const T_SkillInfo* talent = StaticDB::GetSkillInfo(hero->GetTalentSkillId());
    // Without a skill _fillSlot keeps the previous hero's picture, so the image is hidden here.
    Visible({{"#SkillInfoCanvs.Img", skill != nullptr}, {"#TalentCanvs.Img", talent != nullptr}});
    _fillSlot("#TalentCanvs", talent ? talent->Id : 0, picture(talent), talent ? level(talent->Lvl) : "");
    const SoulArmsSkillInfo* arms = StaticDB::GetSoulArmsSkillInfo(hero->soulArmsSkill);
    Visible({{"#SoulArmsCanvs.Img", arms != nullptr}, {"#SoulArmsCanvs.ImgNo", !arms}});
    _fillSlot("#SoulArmsCanvs", arms ? arms->Id : 0, arms ? arms->Image : "", arms ? level(arms->Lvl) : "");
}

void ChatHeroInfoFrame::_fillRunes(const Hero* hero) {
    constexpr int FirstStars = 4;
    const T_InscriptionLvlInfo* state = StaticDB::GetInscriptionLvlInfo(hero->inscriptionLevel);
    // The check of state comes before its use. The second slot's condition reads state too, and
    // can do so only because isOpen is tested first.
    const bool isOpen = !hero->info->UnFight && hero->info->Star >= FirstStars && state && state->LvlMax;
    const auto fill = [&](const char* slot, int place, bool open, const char* folder, const char* empty,
                          const char* locked) {
        // A locked slot isn't looked up and gets id 0, so a tap on it explains nothing.
        const T_EquipmentLvlInfo* rune = open ? StaticDB::GetRunesLvlInfoById(hero->runes[place]) : nullptr;
        _fillSlot(slot, rune ? rune->id : 0,
                  rune   ? FormatText("icon/%s/%d.png", {folder, rune->Icon})
                  : open ? empty
                         : locked,
                  rune ? std::to_string(rune->level) : "");
        Visible(std::string(slot) + ".Lock", !open);
        Visible(std::string(slot) + ".ImgLv", rune);
    };
    fill("#PosyCanvs", 0, isOpen, "Posy", "icon/Posy/000.png", "ui/res/hero/runes_item_ept.png");
    // The second slot is also open if it already holds a known rune, even when LvlMax1 is 0.
    const bool hasSecond = isOpen && (state->LvlMax1 || StaticDB::GetRunesLvlInfoById(hero->runes[1]));
    fill("#RunesCanvs", 1, hasSecond, "Runes", "ui/res/hero/runesques.png", "ui/res/hero/runes_item_ept_new.png");
}

// ---- taps on slots

void ChatHeroInfoFrame::_explain(const char* slot) {
    constexpr int RuneSkill = 44375;
    PlayClickSound();
    const u16 id = u16(Get(slot)->getTag());
    // A tap on an empty slot closes the explanation that is open.
    if (!id) return showText(*this, false);
    const bool isRune = slot == Slots[2] || slot == Slots[3], isArms = slot == Slots[4];
    const T_EquipmentLvlInfo* rune = isRune ? StaticDB::GetRunesLvlInfoById(id) : nullptr;
    const SoulArmsSkillInfo* arms = isArms ? StaticDB::GetSoulArmsSkillInfo(id) : nullptr;
    // A rune is explained by the first of its skills; for the skill and talent slots the tag is
    // itself the skill's id.
    const T_SkillInfo* skill = isArms ? nullptr : StaticDB::GetSkillInfo(rune ? rune->skills[0] : id);
    if (!arms && !skill) return;
    showText(*this, true);
    // The arrow points at the middle of the slot, moved by 10: a slot at 100 that is 60 wide puts
    // it at 140. Layouts without an arrow skip this.
    if (D_Control* arrow = GetControl("#InfoCanvas.ImgArr"))
        arrow->setPositionX(Get(slot)->getPositionX() + float(Get(slot)->_width()) / 2 + 10);
    const std::string text = GetTextInfo(arms ? u32(arms->TextId) : u32(skill->TextId));
    ScrollText("#InfoCanvas.TipLabel", rune ? FormatText(GetTextInfo(RuneSkill), {text}) : text);
}

// ---- the entrance: first the ground, then the hero, then his data

void ChatHeroInfoFrame::_enterAnimation() {
    // Earlier actions are stopped, so that an entrance cut short can't mix with the new one. The
    // control is returned to let the caller set the state from which it starts.
    const auto begin = [this](const char* path, act::List steps) {
        D_Control* control = Get(path);
        control->stopAllActions();
        control->runAction(act::sequence(steps));
        return control;
    };
    const auto after = [&](const char* path, float seconds) {
        begin(path, {act::delay(seconds), act::show()})->setVisible(false);
    };
    // The target size is read before the height is scaled to 0 below.
    const float size = float(Get("#DisplayCanvas.Bkg")->GetScaleFixed());
    D_Control* ground = begin("#DisplayCanvas.Bkg", {act::together({act::fadeIn(0.2f), act::scaleTo(0.2f, size)})});
    // Lets the contents of the ground fade in together with it.
    ground->setCascadeOpacity(true);
    ground->setOpacity(0);
    ground->setScaleY(0);
    // The hero waits until the ground is complete at 0.2 seconds, then appears with his effect and
    // grows from 0.7 to full size by 0.5 seconds.
    D_Control* hero = begin(
        "#DisplayCanvas.HeroIcon",
        {act::delay(0.2f), act::show(), act::call(this, &ChatHeroInfoFrame::_playHeroEffect), act::scaleTo(0.3f, 1)});
    hero->setVisible(false);
    hero->setScale(0.7f);
    for (const char* grows : {"#StarCanvs", "#DisplayCanvas.AllyImg"})
        if (GetControl(grows)) begin(grows, {act::delay(0.2f), act::scaleTo(0.1f, 1)})->setScale(0);
    after("#DisplayCanvas.Name", 0.4f);
    after("#DisplayCanvas.NameBG", 0.4f);
    // The delayed step makes its control visible, so a camp that _fillHeroInfo has hidden must be
    // left out. For this reason the data has to be filled in before the entrance begins.
    if (Get("#DisplayCanvas.ImageCamp")->isVisible()) after("#DisplayCanvas.ImageCamp", 0.4f);
    if (GetControl("#DisplayCanvas.SkillCanvs")) after("#DisplayCanvas.SkillCanvs", 0.4f);
    after("#BaseAtrCanvs", 0.3f);
    after("#TouchTip", 0.5f);
}

void ChatHeroInfoFrame::_playHeroEffect() {
    constexpr int Effects[] = {359, 32, 345, 346}, Highest = 298;
    // The entrance calls this after a delay, when the window may be closed already.
    if (!m_info || !IsShow()) return;
    // Ends the effect of the hero shown before, so that paging doesn't pile effects up.
    _stopUIEffect("#DisplayCanvas.HeroIcon");
    // Quality 2 plays effect 345, while 4 and above are past the end of the table and play 298.
    _playUIEffect(m_info->Quality < std::size(Effects) ? Effects[m_info->Quality] : Highest, "#DisplayCanvas.HeroIcon");
}
