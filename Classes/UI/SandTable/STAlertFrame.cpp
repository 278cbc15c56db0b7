/*
 * Announces news of the Sand Table in one window whose content depends on m_tab: a new level, a
 * shop, a boss, a buff or the reward of a battle. _open sets the tab and shows the form, and
 * _initData then picks the canvases and calls the method that fills them. The button leads on to
 * the shop or the boss. The cells are moved to centre them, starting from places that _setText
 * read from the layout.
 */
#include "Classes/UI/SandTable/STAlertFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Hero/Player_Pet.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/PuzzleScene.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/SandTable/ST_BossFrame.h"
#include "Classes/UI/SandTable/ST_EventShopFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/PartAt.h"

constexpr int NewGround = 34359;
// The first cell is for the item, the other two for resources. _showReward and m_rewardPlaces rely
// on this order.
constexpr const char* RewardCells[] = {"BossRSCanvas.ItemCanvas", "BossRSCanvas.ResCanvas1", "BossRSCanvas.ResCanvas2"};

void STAlertFrame::_open(E_Tab tab) {
    // Has to come before m_tab changes, because _doClose asks m_tab whether it was the level news
    // that closed.
    Close(false);  // closes former news, whose button leads elsewhere
    m_tab = tab;
    FormBase::Show(true);
}

void STAlertFrame::ShowAdvancedEventTrigger(int flags) {
    using Trigger = MSG_RESP_SANDTABLEADVANCEDEVENT_TRIGGER;
    // One event is announced per call: if both Shop and Boss are set, the shop wins. Without a
    // known flag nothing opens.
    if (flags & Trigger::Shop) return _open(Tab_Shop);
    if (flags & Trigger::Boss) return _open(Tab_Boss);
    if (flags & Trigger::Buff) _open(Tab_Buff);
}

void STAlertFrame::ShowBossReward(const MSG_RESP_SAND_TABLE_BATTLE_RESULT& result) {
    // Stored before opening, because _showReward reads it while the window is filled.
    m_reward = result.reward;
    _open(Tab_Reward);
}

void STAlertFrame::_initUI() {
    Click("SubMitCanvas", &STAlertFrame::_confirm);
    TouchOutside("SubMitCanvas");
    HideLeftovers({"FieldCanvs", "UpgradeCanvs", "InfoCanvs", "SubMitCanvas.Canvas"});
}

void STAlertFrame::_setText() {
    // The places are read only when IsNew says so. Reading them after the cells were moved would
    // take the shifted places for the layout's own. One index runs through both arrays, so they
    // need the same length.
    if (m_readingSide.IsNew())
        for (size_t i = 0; i < m_places.size(); ++i) {
            m_places[i] = Get(FormatText("STLvlUpCanvas.field%d", {i + 1}))->getPositionX();
            m_rewardPlaces[i] = Get(RewardCells[i])->getPositionX();
        }
    TextId("STLvlUpCanvas.tipLabel", NewGround);
    TextId("SubMitCanvas.Label", Phrase::Ok);
    TextId("BossRSCanvas.EventTip", 34434);
}

void STAlertFrame::_initData() {
    const bool isEvent = m_tab == Tab_Shop || m_tab == Tab_Boss || m_tab == Tab_Buff;
    Visible({{"STLvlUpCanvas", m_tab == Tab_Level},
             {"EventCanvas", isEvent},
             {"BossRSCanvas", m_tab == Tab_Reward},
             {"SubMitCanvas", m_tab != Tab_Buff && m_tab != Tab_Reward},
             {"SubMitCanvas.Label", true}});
    if (D_Control* ground = GetControl("#ContentBkg")) ground->setVisible(m_tab != Tab_Shop && m_tab != Tab_Boss);
    Listen(SandTableChanged, [this] {
        // The shop or the boss can vanish while its news is open, and the button would then lead
        // to nothing.
        const bool isOver = (m_tab == Tab_Shop && !GetPuzzlePlayer()->HasSandTableShopEvent()) ||
                            (m_tab == Tab_Boss && !GetPuzzlePlayer()->HasBoss());
        if (isOver) Close(true);
    });
    SetTitle(GetTextInfo(m_tab == Tab_Level ? NewGround : m_tab == Tab_Reward ? Phrase::Received : Phrase::Notice));
    if (m_tab == Tab_Level) _showLevel();
    if (isEvent) _showEvent();
    if (m_tab == Tab_Reward) _showReward();
}

// Shows up to three of the new plots. One or two stand in the middle.
void STAlertFrame::_showLevel() {
    constexpr int Gatherer = 20312;
    constexpr std::array Monsters{10229, 10239, 10329, 10339, 10419, 10439};
    constexpr float Small = 0.3f;
    TextId("STLvlUpCanvas.lvlLabel", Phrase::Lv, int(GetPuzzlePlayer()->GetLevel()));
    const auto& plots = GetPuzzlePlayer()->GetNewPlots();
    PuzzleScene* scene = GetPuzzlePlayer()->GetScene();
    // Never below 0, even if there are more plots than places.
    const int most = int(m_places.size()), empty = std::max(most - int(plots.size()), 0);
    ForEach("STLvlUpCanvas.field%d", 1, most, [&](D_Canvas& place, int n) {
        place.setVisible(scene && n <= int(plots.size()));
        // This return also covers a missing scene, which is used further down.
        if (!place.isVisible()) return;
        // Averages two places to centre the row. One plot leaves 2 empty, so both indices are 1,
        // the middle. Two plots leave 1 empty and stand halfway between places 0 and 1 and between
        // 1 and 2. Three keep their own places.
        const size_t from = size_t(n - 1 + empty / 2), to = size_t(n - 1 + (empty + 1) / 2);
        place.setPositionX((m_places[from] + m_places[to]) / 2);
        const T_STL_PLOT& plot = *plots[size_t(n - 1)];
        // The plot's own picture comes first. Without one, a building shows the gatherer and a
        // monster field one of the listed monsters at random, so it can look different next time.
        // Other types get 0.
        const int node = plot.ImgId2                             ? plot.ImgId2
                         : plot.Type == SandTableField::Building ? Gatherer
                         : plot.Type == SandTableField::Monsters ? Monsters[size_t(rand()) % Monsters.size()]
                                                                 : 0;
        ShowNode(&place, scene->GetPuzzle(plot.ImgId, node, 1), Small);
    });
}

void STAlertFrame::_showEvent() {
    constexpr int ShopText = 34428, BossText = 34429, NewBossText = 167001;
    Get<D_Label>("EventCanvas.EventTip")
        ->SetHorizontalAlignment(m_tab != Tab_Buff ? Text_Center
                                 : IsArial()       ? Text_Right
                                                   : Text_Left);
    if (m_tab == Tab_Shop) {
        Image("EventCanvas.EventImg", "ui/res/smain/shop.png");
        ScrollText("EventCanvas.EventTip", GetTextInfo(ShopText));
    } else if (m_tab == Tab_Boss) {
        Image("EventCanvas.EventImg", IsNewBoss() ? "ui/res/smain/boss_new.png" : "ui/res/smain/boss.png");
        ScrollText("EventCanvas.EventTip", GetTextInfo(IsNewBoss() ? NewBossText : BossText));
    } else if (const T_ST_BattleBuff* buff =
                   StaticDB_ST::GetSTBattleBuffInfo(u32(GetPuzzlePlayer()->GetBattleBuff()))) {
        const T_MagicInfo* magic = StaticDB::GetMagicInfo(u16(buff->BuffType));
        // The text comes from the first level, so there must be one.
        if (!magic || magic->levels.empty()) return;
        Image("EventCanvas.EventImg", magic->ImageIcon);
        ScrollText("EventCanvas.EventTip", GetTextInfo(int(magic->levels[0].TextId)));
    }
}

void STAlertFrame::_showReward() {
    // Indexed by the type of the resource: 1 is red essence, 5 is crystal. A type beyond the
    // table, such as 6, falls back to the first entry, money.
    constexpr std::array<u16, 6> Kinds{GoodsKind::Money, GoodsKind::RedEssence, GoodsKind::BlueEssence,
                                       GoodsKind::Money, GoodsKind::Money,      GoodsKind::Crystal};
    const auto resources = m_reward.resources;
    const T_PetAddLvl* more = Player_Pet::m_pThis->GetCurPetAddLvl(PetAdd_RedEssence);
    std::vector<D_Control*> cells;
    for (size_t i = 0; i < std::size(RewardCells); ++i) {
        auto* cell = Get<D_ItemNewCanvas>(RewardCells[i]);
        // The item needs an id other than 0. The resource cells fill in order, so a resourceCount
        // of 1 shows only the first of them, and a count above 2 shows both.
        cell->setVisible(i ? i <= m_reward.resourceCount : m_reward.item != 0);
        if (!cell->isVisible()) continue;
        TypeResInfoBig reward{GoodsKind::Item, u16(m_reward.item), m_reward.count};
        if (i) {
            const size_t type = resources[i - 1].type;
            reward = {Kinds[type < Kinds.size() ? type : 0], 0, resources[i - 1].amount};
        }
        // Only red essence passes on the pet's Number2, and only if there is such a bonus. Other
        // rewards pass 0.
        const bool grows = more && reward.kind == GoodsKind::RedEssence;
        cell->SetTypeResInfoBig(reward, true, grows ? more->Number2 : 0);
        cells.push_back(cell);
    }
    std::array<float, 3> places = m_rewardPlaces;
    const auto& [first, middle, last] = m_rewardPlaces;
    if (cells.size() == 1) places = {middle};
    // Two cells move inwards by a third of the distance to the middle: places 0, 90 and 180 become
    // 30 and 150. A single cell takes the middle, and three keep their places.
    if (cells.size() == 2) places = {(2 * first + middle) / 3, (middle + 2 * last) / 3};
    for (size_t i = 0; i < cells.size(); ++i) cells[i]->setPositionX(places[i]);
}

void STAlertFrame::_confirm() {
    // The news closes before the next window opens. m_tab still tells afterwards which news it
    // was.
    Close(false);
    if (m_tab == Tab_Shop) ST_EventShopFrame::m_pThis->Show(true);
    if (m_tab == Tab_Boss) OpenSandTableBoss();
}

void STAlertFrame::_closeClickEvt(D_Control*) {
    PlayClickSound();
    Close(false);
}

void STAlertFrame::_doClose() {
    FormBase::_doClose();
    // The upgrade plays however the level news was closed, by its button or otherwise, and only
    // after the form has finished closing.
    if (m_tab == Tab_Level) GetPuzzlePlayer()->PlayUpgradeSTL();
}
