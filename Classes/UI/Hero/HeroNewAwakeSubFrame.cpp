/*
 * Runs the page that awakens a hero. _refresh starts over for the hero in m_hero: it empties the
 * request, lets _initItems choose what the page offers, and then fills in the amounts and the
 * preview of his last form. The request is the shared state: HeroChooseFrame gets a pointer to it
 * for the heroes who are given up, _refreshItems counts them, and _awakeHero sends it once the
 * player has confirmed. Without a row from needsOf there is no price to show and nothing to
 * submit.
 */
#include "Classes/UI/Hero/HeroNewAwakeSubFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Bag/BagEvents.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Hero/Player_SoulArms.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/UI/Bag/ItemBatchBuyPopFrame.h"
#include "Classes/UI/Common/AlertSimpleItemFrame.h"
#include "Classes/UI/Common/Cells/D_HeroPropertyListBox.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Hero/HeroChooseFrame.h"
#include "Classes/UI/Hero/HeroMainFrame.h"
#include "engine/Action.h"

constexpr const char *EssenceCell = "#CanvasSelectedItems.CanvasItem1.ItemNewCanvas",
                     *ItemCell = "#CanvasSelectedItems.CanvasItem2.ItemNewCanvas",
                     *HeroCell = "#CanvasSelectedItems.CanvasItem3.ItemNewCanvas";

// Null means the hero has no awakening. His info must be set, since it is read unchecked.
static const T_HeroAwakeInfo* needsOf(const Hero& hero) { return StaticDB::GetHeroAwarkInfo(hero.info->Id); }

void HeroNewAwakeSubFrame::_initUI() {
    // Bound without a sound: the handler plays it once it has accepted the tap, so an ignored tap
    // stays silent.
    Click("#ButtonSubmit", &HeroNewAwakeSubFrame::_onClickButtonSubmit, Audio_None);
    Click("#ButtonGo", &HeroNewAwakeSubFrame::_onClickButtonGo);
    for (const char* cell : {EssenceCell, ItemCell, HeroCell}) Get<D_ItemNewCanvas>(cell)->SetClickEnabled(true);
    Get<D_ItemNewCanvas>(ItemCell)->SetCallback([this](D_Control*) { return _buyItems(); }, false);
    Get<D_ItemNewCanvas>(HeroCell)->SetCallback([this](D_Control*) { return _chooseHeroes(), true; }, true);
}

void HeroNewAwakeSubFrame::_initData() {
    Listen({ItemChanged, ResourceChanged}, [this] { _refreshItems(); });
    Listen(HeroEffectTold, &HeroNewAwakeSubFrame::_playAwakeEffect);
}

void HeroNewAwakeSubFrame::GetSortedHeroes(std::vector<Hero*>& heroes) {
    HeroUpgradeBaseSubFrame::GetSortedHeroes(heroes);
    // Keeps a hero who can be promoted only if he has an awakening, and of those who can't be
    // promoted only the one now shown, so that the page doesn't lose its own hero. A missing info
    // is tested first because needsOf reads it.
    std::erase_if(heroes, [this](const Hero* hero) {
        return !hero->info || (hero->IsCanPromotion() ? !needsOf(*hero) : hero != m_hero);
    });
}

void HeroNewAwakeSubFrame::_refresh(bool) {
    if (!IsShow()) return;
    // The request must be empty before _refreshItems counts it; otherwise heroes chosen for the
    // previous hero would count, and be sent, for this one.
    m_request = {};
    m_isRequesting = false;
    _initItems();
    _refreshItems();
    _refreshProperties();
}

// ---- the price

void HeroNewAwakeSubFrame::_initItems() {
    constexpr int GetsArms = 117772, IsAwake = 34554;
    const T_HeroAwakeInfo* needs = needsOf(*m_hero);
    // Three cases: with a row, the price and the submit button are shown; without one there is a
    // tip, plus the button to the soul arms if the hero can get them.
    const bool getsArms = !needs && Player_SoulArms::m_pThis->CanGetSoulArmsForHero(m_hero->info);
    for (D_Control* item : Get<D_Canvas>("#CanvasSelectedItems")->GetControls()) item->setVisible(needs);
    Visible({{"#CanvasSelectedItems", needs},
             {"#ButtonSubmit", needs},
             {"#LabelAfterTip", !needs},
             {"#ButtonGo", getsArms}});
    if (!needs) return TextId("#LabelAfterTip", getsArms ? GetsArms : IsAwake);
    Get<D_ItemNewCanvas>(EssenceCell)->SetRes(ResourceType::RedEssence);
    Get<D_ItemNewCanvas>(ItemCell)->SetItem(needs->ItemNeed.id);
    if (const T_HeroInfo* helper = StaticDB::GetHeroInfoByMark(needs->HeroNeed.id))
        Get<D_ItemNewCanvas>(HeroCell)->SetHero(helper->Id);
}

void HeroNewAwakeSubFrame::_refreshItems() {
    // Item and resource events can arrive while the page is closed, so m_hero is read only when it
    // is shown.
    const T_HeroAwakeInfo* needs = IsShow() ? needsOf(*m_hero) : nullptr;
    if (!needs) return;
    const auto fill = [this](const char* path, int needed, int held) {
        auto* cell = Get<D_ItemNewCanvas>(path);
        cell->Refresh(needed, held, true);
        return !cell->IsPlusEnabled();
    };
    const int essence = int(needs->OtherNeed.amount);
    const bool hasEssence = fill(EssenceCell, essence, int(GetResNumByResType(ResourceType::RedEssence, false)));
    const bool hasItems = fill(ItemCell, needs->ItemNeed.count, CItemMgr::m_pThis->GetItemNumByID(needs->ItemNeed.id));
    const bool hasHeroes =
        fill(HeroCell, needs->HeroNeed.count, m_request.clips + m_request.heroCount + m_request.cards);
    // A shortage of essence alone doesn't disable the button if IsOwnResItem accepts it; the click
    // then offers a substitute instead of asking to awaken.
    Enable("#ButtonSubmit", m_hero->IsCanAwake() && hasItems && hasHeroes &&
                                (hasEssence || Player_Res::IsOwnResItem({{ResourceType::RedEssence, essence}})));
}

bool HeroNewAwakeSubFrame::_buyItems() {
    const T_HeroAwakeInfo* needs = needsOf(*m_hero);
    if (!needs) return false;
    const auto& needed = needs->ItemNeed;
    const int missing = int(needed.count) - int(CItemMgr::m_pThis->GetItemNumByID(needed.id));
    ItemBatchBuyPopFrame::m_pThis->BuyItem(PropsShop_Score, needed.id, u16(missing), true, 0);
    return ItemBatchBuyPopFrame::m_pThis->IsShow();
}

void HeroNewAwakeSubFrame::_chooseHeroes() {
    if (_isBusy()) return;
    HeroChooseFrame::m_pThis->Show(&m_request, m_hero, true);
    HeroChooseFrame::m_pThis->SetCallback([this] { _refreshItems(); });
}

// ---- the hero's last form

static const T_HeroInfo* lastOf(u16 id) {
    // Follows NextID to the end of the line: 10 to 11 to 12 gives 12 if 12 has no successor or an
    // unknown one. The limit ends the walk if the table ever loops. An unknown first id gives
    // null.
    constexpr int LongestLine = 1000;
    const T_HeroInfo* last = StaticDB::GetHeroInfo(id);
    for (int i = 0; last && last->NextID && i < LongestLine; ++i) {
        const T_HeroInfo* next = StaticDB::GetHeroInfo(u16(last->NextID));
        if (!next) break;
        last = next;
    }
    return last;
}

void HeroNewAwakeSubFrame::_refreshProperties() {
    constexpr int Awakened = 2006, Present = 34582;
    const T_HeroAwakeInfo* needs = needsOf(*m_hero);
    const T_HeroInfo* goal = needs ? lastOf(needs->NextId) : nullptr;
    // A temporary hero at the highest level of the last form supplies the values; with no such
    // form the hero's own are shown. The reference below points to the temporary, so it may be
    // destroyed only after the rows are built and handed over.
    Hero* future = goal ? GameObjectManager::m_pThis->Create<Hero>(goal->Id) : nullptr;
    if (future) future->level = goal->MaxLvl;
    Hero& shown = future ? *future : *m_hero;
    TextId("#LabelPropertyTitle", future ? Awakened : Present);
    Image("#CanvasLevel.Image", shown.GetAwakeStarIcon());
    Text("#CanvasLevel.Label", "%d", shown.GetAwakeStarLevel());
    std::vector<T_HeroProperty> rows{{.attr = Attr_LevelIcon, .next = shown.level}};
    for (int i = Attr_Attack; i <= Attr_Critical; ++i)
        rows.push_back(D_HeroPropertyListBox::CreateHeroProperty(&shown, Hero_Attr(i), false));
    Get<D_HeroPropertyListBox>("#HeroPropertyListBox")->SetDatas(rows, {.hideCurrent = true, .showArrow = false});
    if (future) GameObjectManager::m_pThis->DestoryObject(future);
}

// ---- awakening

void HeroNewAwakeSubFrame::_onClickButtonSubmit() {
    constexpr int Ask = 34558, AskWithRefund = 34557;
    if (_isBusy() || m_isRequesting) return;
    PlayClickSound();
    const T_HeroAwakeInfo* needs = needsOf(*m_hero);
    if (!needs) return;
    const int essence = int(needs->OtherNeed.amount);
    // Either way the click ends here: after supplying essence the player has to submit again.
    if (GetResNumByResType(ResourceType::RedEssence, false) < essence) {
        if (!Player_Res::AlertSupplyWithItem({{ResourceType::RedEssence, essence}}, this))
            ShowMsg(Phrase::NoSubstitute);
        return;
    }
    // The awakened hero begins at the first level; exp beyond the needed level comes back as items.
    const auto& refund = StaticDB::GetHeroAwakeSettings();
    // Say 2000 exp are needed and the hero has 2500: 500 lie beyond. With an ExpBackBase of 200
    // that makes (500 + 199) / 200 = 3 items, as a part counts as a whole one. A base below 1
    // means no refund, and so the division never meets a zero.
    const i64 beyond = m_hero->exp - i64(StaticDB::GetHeroUpgradeExp(m_hero->info->Id, u8(needs->LevelNeed - 1)));
    const auto confirm = [this] { _awakeHero(); };
    if (beyond < 1 || refund.ExpBackBase < 1) return AlertSimpleFrame::m_pThis->Show(Phrase::GoodToKnow, Ask, confirm);
    AlertSimpleItemFrame::m_pThis->Show(Phrase::GoodToKnow, AskWithRefund, confirm);
    AlertSimpleItemFrame::m_pThis->SetItem(refund.ExpBackItem,
                                           int((beyond + refund.ExpBackBase - 1) / refund.ExpBackBase));
}

void HeroNewAwakeSubFrame::_awakeHero() {
    // Sets the flag and tests its old value in one step, so a second confirmation sends nothing
    // while the flag is up. _refresh clears it.
    if (std::exchange(m_isRequesting, true)) return;
    m_request.hero = u8(m_hero->id);
    RequestHeroAwake(&m_request);
}

void HeroNewAwakeSubFrame::_onClickButtonGo() {
    if (_isBusy()) return;
    HeroMainFrame* screen = HeroMainFrame::m_pThis;
    FrameManager::m_pThis->PopFrame(screen, true, false);
    if (screen->IsShow() && screen->GetHero() == m_hero) return NC::Notify(HeroPageWanted, Refresh_SoulArms);
    screen->Show(m_hero, Refresh_SoulArms, MainTab_Basics);  // the arrows have led on to another hero
}

void HeroNewAwakeSubFrame::_playAwakeEffect(u16 effect) {
    constexpr u16 Light = 425;
    if (effect != Effect_Awake || !IsShow()) return;
    TellHeroEffect(Effect_Card);
    _stopUIEffect("#CanvasLevel");
    _playUIEffect(Light, "#CanvasLevel");
    Get<D_HeroPropertyListBox>("#HeroPropertyListBox")->PlayUpgradeEffect();
    D_Control* level = Get("#CanvasLevel");
    // Cancels the wait of an earlier effect, so that HeroAnswered follows once, 0.9 seconds after
    // the latest one.
    level->stopAllActions();
    level->runAction(
        engine::act::sequence({engine::act::delay(0.9f), engine::act::call([] { NC::Notify(HeroAnswered); })}));
}
