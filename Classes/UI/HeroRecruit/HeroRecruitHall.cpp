#include "Classes/UI/HeroRecruit/HeroRecruitHall.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/City/BuildingBase.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroPools.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Power.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Codex/ManualFrane.h"
#include "Classes/UI/Common/FrameManager.h"
#include "localdata/UserSettings.h"
#include "platform/PlatformImpl.h"
#include "uitoolkit/D_ListBox.h"

struct PoolTab {
    E_HeroFrameRecruitNewTab pool;
    bool (*isOpen)();
    std::string (*icon)();
    int name;                          // id of a text; unused if there is a `title`
    std::string (*title)() = nullptr;  // a name from the server
};

static bool isUIOpen(int screen) { return Player_Power::m_pThis->CheckFeatureUIOpen(GameFeatureUIType(screen), false); }

static const PoolTab Tabs[] = {
    {Recruit_Infinite, [] { return my<Player_HeroInfinite>()->GetHeroInfiniteInfo().open == 1 && isUIOpen(10); },
     [] { return std::string("icon/Assemble/crystal_2.png"); }, 0,
     [] { return my<Player_HeroInfinite>()->GetHeroInfiniteInfo().title(); }},
    {Recruit_Limited, [] { return my<Player_HeroPools>()->IsHeroRecruitLimit() && isUIOpen(9); },
     [] { return std::string("icon/Assemble/HeroMoney.png"); }, 2472},
    {Recruit_Credit, [] { return true; }, [] { return std::string("icon/Assemble/credit.png"); }, 36540},
    {Recruit_Honour, [] { return true; }, [] { return std::string("icon/Assemble/Honour.png"); }, 34661},
    {Recruit_Extraction, [] { return !my<Player_HeroPools>()->GetHeroExtraAtion().closed; },
     [] { return HeroDraws::IconOf(HeroDraws::ExtractionCurrency()); }, 0,
     [] { return my<Player_HeroPools>()->GetHeroExtraAtion().title(); }},
};

bool HeroRecruitHall::IsOpen(E_HeroFrameRecruitNewTab pool) {
    return std::ranges::find(Tabs, pool, &PoolTab::pool)->isOpen();
}

bool HeroRecruitHall::HasAltar() {
    const Building* altar = GetMainPlayer()->GetBuildingByBaseId(Base_Altar);
    return !Refuse(!altar || !altar->level, Phrase::NoAltar);
}

void HeroRecruitHall::_beginUI() {
    BaseFrame::_beginUI();
    Click("MainCanvas.CloseBtn", [this] { Close(false); });
    for (u8 method : {0, 1})
        Click(FormatText("#OptCanvas.OptImg%d", {method + 1}), [=, this] { _chooseMethod(method); });
    Click("#BtnRewrd", [this] { _preview(); });
    Click("#BtnExchange", [] { ManualFrane::m_pThis->ShowClipExchange(Manual_Chips, -1); });
    Click("#HeroRecruiTjBtn", [] { PlatformImpl::getInstance()->TapjoyLink(std::to_string(GetUserId()), 0); });
    BindSkipCheck(*this);
}

void HeroRecruitHall::_beginData() {
    constexpr u16 Feast = 33;
    BaseFrame::_beginData();
    Listen(PrivilegesChanged, &HeroRecruitHall::_updateTabSub);  // a privilege lowers the prices
    Get("#bk")->setRotationY(IsArial() ? 180 : 0);               // its heroes stand beside the pools
    _changeTab(s_tab);
    _updateStorageMode();
    ShowSkipCheck(*this);
    Visible("#HeroRecruiTjBtn", IsTapjoyFlag() && g_bTapJoy);
    AudioManager::m_pThis->PlayBackground(Feast, true);
}

void HeroRecruitHall::EndNews() {
    auto* pools = my<Player_HeroPools>();
    const bool canDraw = HeroDraws::PriceOf(Recruit_Limited, 1).CanPay();
    if (pools->IsHeroRecruitLimitBuild() && !canDraw) pools->SetIsHeroRecruitLimitBuild(0);
}

// The hall's music plays on while another screen covers the hall, and ends when the player leaves.
void HeroRecruitHall::Close(bool animated) {
    const bool wasShown = IsShow();
    if (wasShown) EndNews();
    BaseFrame::Close(animated);
    const bool hasLeft = wasShown && FrameManager::m_pThis->GetFrameIndex(this) == -1;
    if (hasLeft && GameLogic::m_pThis->GetState() == State_HomeCity) AudioManager::m_pThis->PlaySceneSkinBackground();
}

bool HeroRecruitHall::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = BaseFrame::RiseToTop(above, popped);
    if (IsShow() && _isTop()) ShowSkipCheck(*this);
    return rises;
}

// ---- the pools

void HeroRecruitHall::_updateTab() {
    auto* list = Get<D_ListBox>("#TabListBox");
    if (!list) return;
    std::vector<const PoolTab*> open;
    for (const PoolTab& tab : Tabs)
        if (tab.isOpen()) open.push_back(&tab);
    if (open != m_tabs || list->Count() != int(open.size())) {
        list->Build(int(open.size()));
        for (size_t row = 0; row < open.size(); ++row) _bindTab(*list, int(row), open[row]->pool);
        m_tabs = open;
    }
    for (size_t row = 0; row < open.size(); ++row) {
        auto& cell = *list->Data(int(row))->Get<D_Canvas>("ItemCanvas");
        const PoolTab& tab = *open[row];
        cell.Image("Img", tab.icon());
        tab.title ? cell.Text("GainsLabel", tab.title()) : cell.TextId("GainsLabel", tab.name);
        cell.Visible("BkSelImg", tab.pool == s_tab);
        HeroDraws::ShowPrivilege(cell, tab.pool == Recruit_Credit);
    }
}

void HeroRecruitHall::_bindTab(D_ListBox& list, int row, E_HeroFrameRecruitNewTab tab) {
    list.Data(row)->Get("ItemCanvas")->SetTouchEnable(true);
    list.Data(row)->Click("ItemCanvas", [=, this, &list] {
        if (list.IsClicked() && !my<Player_HeroRecruit>()->IsRecruiting()) _changeTab(tab);
    });
}

E_HeroFrameRecruitNewTab HeroRecruitHall::_openTab() const {
    const bool isOpen = std::ranges::any_of(m_tabs, [](const PoolTab* tab) { return tab->pool == s_tab; });
    return isOpen || m_tabs.empty() ? s_tab : m_tabs.front()->pool;
}

void HeroRecruitHall::_leaveClosedPool() {
    s_tab = Recruit_Credit;
    ShowMsg(Phrase::HasEnded);
}

// ---- heroes or cards

void HeroRecruitHall::_updateStorageMode() {
    for (u8 method : {0, 1}) {
        const std::string option = FormatText("#OptCanvas.OptImg%d", {method + 1});
        const bool isChosen = method == (g_ScreenMarks.heroMethod ? 1 : 0);
        Visible(option + ".Chk", isChosen);
        Get(option)->SetTouchEnable(!isChosen);
    }
}

void HeroRecruitHall::KeepMethod(u8 method) {
    constexpr int AsHeroes = 34471, AsCards = 34466;
    g_ScreenMarks.heroMethod = method;
    SaveLocalFile();
    ShowMsg(method ? AsCards : AsHeroes);
}

void HeroRecruitHall::_chooseMethod(u8 method) {
    constexpr u16 Chosen = 675, ChosenSound = 1075;
    KeepMethod(method);
    _updateStorageMode();
    _updateTabSub();
    for (const char* option : {"#OptCanvas.OptImg1", "#OptCanvas.OptImg2"}) _stopUIEffect(option);
    _playUIEffect(Chosen, FormatText("#OptCanvas.OptImg%d", {method + 1}));
    AudioManager::m_pThis->PlayEffect(ChosenSound);
}

// ---- the box that skips the reveal

void HeroRecruitHall::BindSkipCheck(D_Paths& screen, const char* box) {
    screen.Click(box, [&screen, box] {
        g_ScreenMarks.heroSkip = !g_ScreenMarks.heroSkip;
        SaveLocalFile();
        ShowSkipCheck(screen, box);
    });
}

void HeroRecruitHall::ShowSkipCheck(D_Paths& screen, const char* box) {
    screen.Visible(box + std::string(".Chk"), g_ScreenMarks.heroSkip);
}
