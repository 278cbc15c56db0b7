/*
 * Shows the next step that the shown hero's soul arm can take, with its price, its effect on the
 * attributes and its skill, and sends the request for it. Each refresh derives the step anew
 * through _stepOf, and texts, costs, property rows and the submit button follow from that one
 * value. The button's tag and m_shownLevel remember what the player saw, so that a tap can be
 * compared with the present state. m_choice holds the heroes, cards and items picked for an
 * advance: the refresh sets its limits, the dialog gets a pointer to it, and _advance copies it
 * into the request and clears it. IsEffectPlaying() serves as the lock that keeps taps out.
 */
#include "Classes/UI/HeroSoulArms/HeroSoulArmsUpgradeSubFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_SoulArms.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Rules.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/SoulArmsHandler.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/Cells/D_SoulArmsCanvas.h"
#include "Classes/UI/Common/Cells/D_TalentCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsOrder.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsQuickUpSubFrame.h"
#include "Classes/UI/HeroSoulArms/HeroSoulArmsSkillFrame.h"
#include "engine/Action.h"

// The first cell shows the price of each kind of step, so every use has to replace its callback.
// The second is visible only for an advance.
constexpr const char *Cost = "#CanvasItems.ItemNewCanvas1", *Heroes = "#CanvasItems.ItemNewCanvas2";

void HeroSoulArmsUpgradeSubFrame::_initUI() {
    Click("#ButtonSubmit", &HeroSoulArmsUpgradeSubFrame::_onClickButtonSubmit);
    Click("#ButtonQuickUp", &HeroSoulArmsUpgradeSubFrame::_quickUp);
    Click("#ButtonPre", [this] { _onClickButtonOtherSoulArms(-1); });
    Click("#ButtonNext", [this] { _onClickButtonOtherSoulArms(1); });
    Click("#ButtonBook",
          [](D_Control* book) { ManualFrane::m_pThis->Show(Manual_SoulArms, book->getTag(), false, -1); });
    Click("#ButtonChange", [] {
        if (const SoulArmsInfoNode* arms = _arms()) HeroSoulArmsSkillFrame::m_pThis->Show(arms->id, true);
    });
    // This cell is visible only for Step_Advance, and the refresh that shows it has by then
    // written the needed number and the other limits into m_choice.
    Get<D_ItemNewCanvas>(Heroes)->SetCallback(
        [this](D_Control*) {
            constexpr int Title = 31790, Content = 117773;
            Hero* hero = _hero();
            if (!hero) return true;
            HeroChooseFrame* dialog = HeroChooseFrame::m_pThis;
            // The dialog gets a pointer to m_choice, not a copy. Its callback refreshes the page,
            // which counts the picked heroes again and enables or disables the submit button.
            dialog->Show(&m_choice, hero->info->Mark, true);
            dialog->SetTitleId(Title);
            dialog->SetContentId(Content);
            dialog->SetCallback([this] { Refresh(true); });
            return true;
        },
        true);
}

void HeroSoulArmsUpgradeSubFrame::_initData() {
    m_all = SoulArmsWithSkills();
    // Has to be cleared before the refresh, because _showAdvanceCosts counts what m_choice holds.
    m_choice = {};
    Refresh(false);
    Listen(HeroEffectTold, &HeroSoulArmsUpgradeSubFrame::_playUpgradeSubEffect);
    Listen(ItemChanged, &HeroSoulArmsUpgradeSubFrame::_onMsgRefreshItem);
}

bool HeroSoulArmsUpgradeSubFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = HeroSoulArmsPage::RiseToTop(above, popped);
    // Runs after the base class has done its part. The page refreshes only if its containing frame
    // is now on top, not while another frame still covers it.
    if (FrameManager::m_pThis->GetTopFrame() == HeroSoulArmsFrame::m_pThis) Refresh(true);
    return rises;
}

// ---- the next step

HeroSoulArmsUpgradeSubFrame::Step HeroSoulArmsUpgradeSubFrame::_stepOf(const SoulArmsInfoNode& arms) {
    // The cap is the number of stages opened so far times the levels of a stage. With 20 levels a
    // stage and one stage opened, level 19 gives Step_Level. Level 20 gives Step_Advance while
    // plus is unset and Step_Breach once it is set. After the breakthrough the cap is 40, and
    // level 20 gives Step_Level again.
    const int level = arms.level, cap = Player_SoulArms::GetBreachNum(&arms) * Rules::LevelsOfASoulStage;
    // No table row for the following level means that the soul arm can't rise further, whatever
    // the cap says.
    const bool isHighest = !StaticDB::GetSoulArmsLVInfo(u8(level + 1));
    if (level < cap && !isHighest) return Step_Level;
    if (isHighest) return level <= StaticDB::GetSoulArmsMaxLvl() ? Step_Highest : Step_None;
    // Has to stand before the comparison with the cap: at the end of the first stage both
    // conditions can hold, and the advance comes first.
    if (level == Rules::LevelsOfASoulStage && !arms.plus) return Step_Advance;
    return level == cap ? Step_Breach : Step_None;
}

void HeroSoulArmsUpgradeSubFrame::Refresh(bool) {
    // Does nothing while the page is hidden, without a soul arm, or if the tables don't know its
    // id, so the helpers below can rely on a valid soul arm.
    const SoulArmsInfoNode* arms = IsShow() ? _arms() : nullptr;
    const SoulArmsBaseInfo* info = arms ? StaticDB::GetSoulArmsBaseInfo(arms->id) : nullptr;
    if (!info) return;
    // Lifts the lock on taps, so a full refresh also ends the wait for an effect.
    SetEffectPlaying(false);
    Get<D_SoulArmsCanvas>("#SoulArmsCanvas")->SetSoulArms(info, true);
    TextId("#LabelName", info->NameId);
    _refreshWithState(arms);
    _showSkill(*arms);
}

void HeroSoulArmsUpgradeSubFrame::_refreshWithState(const SoulArmsInfoNode* arms) {
    constexpr int Advance = 34546, LevelTitle = 2062, AdvanceTitle = 31790;
    const Step step = _stepOf(*arms);
    // The level and the button's tag together record what the player is looking at.
    // _onClickButtonSubmit compares both before it spends anything.
    m_shownLevel = arms->level;
    Get("#ButtonSubmit")->setTag(step);
    // For Step_None the button stays visible, but _showCosts leaves it disabled, since no branch
    // there sets canPay.
    Visible({{"#CanvasItems", step != Step_Highest},
             {"#ButtonSubmit", step != Step_Highest},
             {"#LabelMax", step == Step_Highest},
             {"#ButtonQuickUp", step == Step_Level},
             {"#ButtonChange", arms->level >= Rules::LevelsOfASoulStage && arms->plus}});
    TextId("#LabelPropertyTitle", step == Step_Advance  ? AdvanceTitle
                                  : step == Step_Breach ? Phrase::Breach
                                                        : LevelTitle);
    TextId("#ButtonSubmit.Label", step == Step_Advance  ? Advance
                                  : step == Step_Breach ? Phrase::Breach
                                                        : Phrase::Upgrade);
    _showCosts(step, *arms);
    _showProperties(step, *arms);
}

// ---- the price

bool HeroSoulArmsUpgradeSubFrame::_showCost(u16 kind, u16 id, i32 needed) {
    // Fills the price cell and tells whether the player holds enough. The kind decides whether id
    // means an item or a resource.
    constexpr u16 Points = 11;
    auto* cell = Get<D_ItemNewCanvas>(Cost);
    const i64 held = kind == GoodsKind::Item ? CItemMgr::m_pThis->GetItemNumByID(id) : GetResNumByResType(id, false);
    // Only the displayed amount is cut to 32 bits. The comparisons below use the full 64-bit
    // number.
    const ItemAmounts amounts{.count = needed, .ownedCount = i32(std::min<i64>(held, INT32_MAX))};
    kind == GoodsKind::Item ? cell->SetItem(id, amounts) : cell->SetRes(id, amounts);
    cell->SetPlusVisible(held < needed);
    // The cell is shared by all steps, so the callback of an earlier step, such as the shop of the
    // advance, must not survive. A caller that wants its own callback has to set it after this
    // method.
    cell->SetCallback(nullptr, false);
    if (kind != GoodsKind::Item && id == Points)
        cell->SetCallback([](D_Control*) { return HeroSoulArmsFrame::m_pThis->SwitchTab(SoulArms_ResTab), true; },
                          false);
    return held >= needed;
}

void HeroSoulArmsUpgradeSubFrame::_showCosts(Step step, const SoulArmsInfoNode& arms) {
    constexpr u16 Points = 11;
    const SoulArmsLVInfo* level = StaticDB::GetSoulArmsLVInfo(arms.level);
    const SoulArmsBaseInfo* info = StaticDB::GetSoulArmsBaseInfo(arms.id);
    const SoulArmsBreach* breach = StaticDB::GetSoulArmsBreach(arms.level);
    Visible(Heroes, step == Step_Advance);
    // Stays false if the step has no price or its table row is missing, which disables the submit
    // button.
    bool canPay = false;
    if (step == Step_Level && level) canPay = _showCost(GoodsKind::Resource, Points, level->Cost);
    if (step == Step_Advance && info) canPay = _showAdvanceCosts(*info);
    if (step == Step_Breach && breach) {
        // An item's id is used as it stands. Any other kind of cost is first translated into the
        // resource type that GetResNumByResType expects.
        const bool isItem = breach->cost.kind == GoodsKind::Item;
        canPay = _showCost(isItem ? GoodsKind::Item : GoodsKind::Resource,
                           isItem ? breach->cost.id : RewardTypeChangeResType(breach->cost.kind), breach->cost.amount);
    }
    Enable("#ButtonSubmit", canPay);
    // Comes last, after the hero cell has been shown or hidden and both cells have been filled.
    PlaceRow(Get<D_Canvas>("#CanvasItems"), Gaps_Between);
}

int HeroSoulArmsUpgradeSubFrame::_chosen() const {
    // Items stand in for heroes only in whole portions: at 3 items per hero, 7 chosen items count
    // as 2 heroes. The test also avoids a division by zero if the soul arm takes no items instead
    // of heroes.
    const int byItems = m_choice.itemsPerHero ? m_choice.chosenItems / m_choice.itemsPerHero : 0;
    return m_choice.chosenCards + m_choice.chosenHeroes + byItems;
}

bool HeroSoulArmsUpgradeSubFrame::_showAdvanceCosts(const SoulArmsBaseInfo& info) {
    constexpr int OnlyAsleep = 2;
    // Writes the rules of this advance into m_choice without touching what the player has picked,
    // so it can run again at each refresh. Needs a shown hero.
    const Hero* hero = _hero();
    m_choice.soul = hero->id;
    m_choice.needed = info.Num;
    // Sets a starting value only if there is none, so that a refresh after the dialog keeps the
    // player's pick.
    if (!m_choice.card) m_choice.card = 1;
    m_choice.heroes = OnlyAsleep;
    m_choice.itemsPerHero = info.ItemNeed.count;
    // The list may be empty, and front() on an empty list is undefined, hence the blank item.
    const ItemInfo item = info.BaseItem.empty() ? ItemInfo{} : info.BaseItem.front();
    const bool hasItems = _showCost(GoodsKind::Item, item.id, item.count);
    // Must follow _showCost, which has just cleared the callback of this cell.
    Get<D_ItemNewCanvas>(Cost)->SetCallback(
        [id = item.id](D_Control*) {
            return ItemBatchBuyPopFrame::m_pThis->BuyItem(PropsShop_Score, id, 1, true, 0), true;
        },
        false);
    const T_HeroInfo* kind = StaticDB::GetHeroInfoByMark(u16(hero->info->Mark));
    Get<D_ItemNewCanvas>(Heroes)->SetHero(kind ? kind->Id : u16(0), {.count = info.Num, .ownedCount = _chosen()});
    // Both halves of the price are needed: the items in the first cell and enough heroes, cards or
    // replacing items in the second.
    return hasItems && _chosen() >= info.Num;
}

// ---- attributes

void HeroSoulArmsUpgradeSubFrame::_showProperties(Step step, const SoulArmsInfoNode& arms) {
    // These two attributes only mark rows here. The callback below recognises them and writes
    // words or a level range in place of the plain numbers.
    constexpr Hero_Attr Stage = Attr_SkillLevels, Soul{64};
    const Hero& hero = *_hero();
    const int level = arms.level;
    const SoulArmsLVInfo *now = StaticDB::GetSoulArmsLVInfo(arms.level),
                         *next = StaticDB::GetSoulArmsLVInfo(u8(level + 1));
    std::vector<T_HeroProperty> rows;
    // Adds a row for a value that this step doesn't change. At the highest step the number goes
    // into add, because the list then hides the current column.
    const auto held = [&](Hero_Attr attribute) {
        const i32 value = SoulArmsValueOf(hero, attribute);
        if (step == Step_Highest)
            rows.push_back({.attr = attribute, .add = value});
        else
            rows.push_back({.attr = attribute, .value = value, .add = -1, .prefix = "+"});
    };
    if (step == Step_Level && now && next) {
        rows = {{.attr = Attr_LevelIcon, .value = level, .next = level + 1},
                {.attr = Attr_Attack, .value = now->Attack, .next = next->Attack, .prefix = "+"},
                {.attr = Attr_HP, .value = now->Hp, .next = next->Hp, .prefix = "+"}};
    } else if (step == Step_Highest && now) {
        rows = {{.attr = Attr_LevelIcon, .value = -1, .next = level},
                {.attr = Attr_Attack, .value = -1, .add = now->Attack},
                {.attr = Attr_HP, .value = -1, .add = now->Hp}};
    } else {
        // Reached for an advance, a breakthrough and Step_None. Attack and HP don't change with
        // these steps, so they are added as plain held values after the marker rows.
        rows = step == Step_Advance ? std::vector<T_HeroProperty>{{.attr = Stage, .next = 1}, {.attr = Soul, .next = 1}}
                                    : std::vector<T_HeroProperty>{
                                          {.attr = Stage, .value = level, .next = level + Rules::LevelsOfASoulStage}};
        held(Attr_Attack);
        held(Attr_HP);
    }
    for (Hero_Attr attribute : SoulArmsAttributes) held(attribute);
    auto* list = Get<D_HeroPropertyListBox>("#ListBoxProperty");
    // The lambda copies step and level, so it doesn't depend on the locals of this method if the
    // list calls it later.
    list->SetCallback([step, level](D_Canvas& row, const T_HeroProperty& data, D_HeroPropertyListBox::TextKind kind) {
        constexpr int Lacks = 36245, Has = 36155;
        const bool isNext = kind != D_HeroPropertyListBox::Text_Value;
        const char* label = isNext ? "LabelUp" : "Label";
        if (data.attr != Stage && data.attr != Soul) return;
        if (step == Step_Advance) row.TextId(label, isNext ? Has : Lacks);
        // At level 20 with 20 levels a stage, a breakthrough shows 20/20 on the left and 20/40 on
        // the right.
        if (step == Step_Breach) row.Text(label, "%d/%d", level, level + (isNext ? Rules::LevelsOfASoulStage : 0));
    });
    list->SetDatas(
        rows,
        {.hideCurrent = step == Step_Highest, .showArrow = step != Step_Highest, .resize = HasSoulArmsView(*this)});
}

void HeroSoulArmsUpgradeSubFrame::_showSkill(const SoulArmsInfoNode& arms) {
    constexpr int NoSkill = 117759;
    const SoulArmsSkillInfo* skill = Player_SoulArms::GetWorkSoulArmsSkill(&arms);
    Get<D_TalentCanvas>("#CanvasSkill.SoulArmsSkillCanvas")->SetSoulArmsSkill(arms.id, true, false);
    Visible({{"#CanvasSkill.CanvasLabels.LabelSkillName", skill},
             {"#ButtonBook", skill},
             {"#ButtonPre", skill},
             {"#ButtonNext", skill}});
    // Takes the tag back to the skill's first level, counting on consecutive ids for the levels:
    // id 1003 at level 3 gives 1001. The click handler of the book button reads this tag. Without
    // a skill the button is hidden, so an old tag does no harm.
    if (skill) Get("#ButtonBook")->setTag(skill->Id - skill->Lvl + 1);
    if (skill) TextId("#CanvasSkill.CanvasLabels.LabelSkillName", skill->NameId);
    const char* text = GetTextInfo(skill ? skill->TextId : NoSkill);
    if (HasSoulArmsView(*this)) return FillSoulArmsView(*this, text);
    ScrollText("#CanvasSkill.CanvasLabels.LabelSkillDesc", text);
}

// ---- the next soul arm

void HeroSoulArmsUpgradeSubFrame::_onClickButtonOtherSoulArms(int step) {
    const SoulArmsInfoNode* arms = _arms();
    if (IsEffectPlaying() || !arms) return;
    // The step is -1 or 1, and the result may be null. Then the hero stays the same and the page
    // is only refreshed.
    const SoulArmsBaseInfo* other = NextSoulArms(m_all, arms->id, step);
    if (Hero* hero = other ? GetMainPlayer()->GetHeroBySoulArmsID(other->ID) : nullptr)
        HeroSoulArmsFrame::m_pThis->SetHero(hero);
    // The picked heroes belonged to the advance of the previous soul arm and mustn't count for the
    // next one.
    m_choice = {};
    Refresh(false);
}

void HeroSoulArmsUpgradeSubFrame::_quickUp() {
    constexpr int WithItems = 117756;
    if (IsEffectPlaying()) return;
    // The tab is switched first, so the question about used items is put to the page after it has
    // been opened.
    HeroSoulArmsFrame::m_pThis->SwitchTab(SoulArms_QuickTab);
    if (HeroSoulArmsQuickUpSubFrame::m_pThis->IsUsedItems()) ShowMsg(WithItems);
}

// ---- taking the step

void HeroSoulArmsUpgradeSubFrame::_onClickButtonSubmit() {
    constexpr int AdvanceQuestion = 117733;
    const SoulArmsInfoNode* arms = _arms();
    if (IsEffectPlaying() || !arms) return;
    const Step step = _stepOf(*arms);
    // The state may have changed since the last refresh. If level 5 was shown and the soul arm now
    // has level 6, the step is still Step_Level, so the tap counts provided that _canSubmit()
    // agrees after the refresh. If level 19 has become 20, the step differs and the tap only
    // refreshes the page.
    const bool isShownStep = Get("#ButtonSubmit")->getTag() == step;
    if (arms->level != m_shownLevel || !isShownStep) {
        Refresh(true);
        if (!isShownStep || !_canSubmit()) return;  // nobody pays for a step that he wasn't shown
    }
    if (step == Step_Advance)
        return AlertSimpleFrame::m_pThis->Show(Phrase::Notice, AdvanceQuestion, [this] { _advance(); });
    if (step != Step_Level && step != Step_Breach) return;
    _wait();
    RequestUpgradeSoulArms(arms->id, step == Step_Breach ? SoulArmsUpgrade_Breach : SoulArmsUpgrade_Level, 0, 0);
}

void HeroSoulArmsUpgradeSubFrame::_advance() {
    // Everything is tested again because the player may have left the confirmation open while the
    // page closed or the soul arm changed.
    const SoulArmsInfoNode* arms = IsShow() && !IsEffectPlaying() ? _arms() : nullptr;
    if (!arms || _stepOf(*arms) != Step_Advance) return;
    MSG_REQUEST_ADVANCE_SOULARMS request{};
    request.arms = arms->id;
    request.heroesForItems = u8(m_choice.itemsPerHero ? m_choice.chosenItems / m_choice.itemsPerHero : 0);
    // Cut to the size of the request's array. The loop below runs to this number, so it can't
    // write past the end.
    request.heroCount = u8(std::min<size_t>(size_t(m_choice.chosenHeroes), request.heroes.size()));
    request.cards = u8(m_choice.chosenCards);
    for (size_t i = 0; i < request.heroCount; ++i) request.heroes[i] = u8(m_choice.heroIds[i]);
    request.card = u16(m_choice.card);
    request.cardCount = u16(m_choice.chosenCards);
    // Cleared only after the request has been filled, so that the heroes just offered aren't
    // counted again at the next refresh.
    m_choice = {};
    _wait();
    RequestAdvanceSoulArms(request);
}

// ---- after the answer

void HeroSoulArmsUpgradeSubFrame::_onMsgRefreshItem(u16 item) {
    const SoulArmsInfoNode* arms = IsShow() ? _arms() : nullptr;
    // Reacts only if the price cell shows this very item, and not while taps are locked. Calling
    // _refreshWithState rather than Refresh leaves the lock and the skill text as they are.
    const auto& shown = Get<D_ItemNewCanvas>(Cost)->GetItemData();
    if (arms && shown.kind == ItemCell_Item && shown.id == item && !IsEffectPlaying()) _refreshWithState(arms);
}

void HeroSoulArmsUpgradeSubFrame::_playUpgradeSubEffect(u16 effect) {
    constexpr u16 Glow = 450;
    if (effect != Effect_SoulArmsLevel || !IsShow()) return;
    SetEffectPlaying(false);  // the player needn't wait for the effect's end
    auto* list = Get<D_HeroPropertyListBox>("#ListBoxProperty");
    list->RemoveUpgradeEffect();
    list->PlayUpgradeEffect();
    _stopUIEffect("#SoulArmsCanvas");
    _playUIEffect(Glow, "#SoulArmsCanvas");
    D_Control* arms = Get("#SoulArmsCanvas");
    // Cancels the pending end of an earlier effect. If levels follow each other faster than 0.8
    // seconds, _playUpgradeSubEffectEnd runs once, after the last of them.
    arms->stopAllActions();
    arms->runAction(
        engine::act::sequence({engine::act::delay(0.8f), engine::act::call([this] { _playUpgradeSubEffectEnd(); })}));
}

void HeroSoulArmsUpgradeSubFrame::_playUpgradeSubEffectEnd() {
    // if the page is blocked again, the next level's answer will refresh it
    if (!IsEffectPlaying()) NC::Notify(HeroAnswered);
}
