/*
 * Shows how a card battle ended and, when closed, leaves the battle altogether. Show calls
 * _refreshInfo, which reads the result from Player_Attack, so that result must be stored
 * beforehand. A victory runs _playVictory and _showRewards, which ends with _showBox; a defeat
 * runs _playDefeat. The parts come in one after another by the delays given to appear, grow and
 * play, which restart a movement from its beginning. Controls that get moved keep their layout
 * height in their tag through _restingY.
 */
#include "Classes/UI/CardBattle/UnearthlyBattleResultFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/CardBattle/Player_Unearthly.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/CardBattle/Moves.h"
#include "Classes/UI/CardBattle/UnearthlyBattleFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Frame.h"
#include "uitoolkit/D_Image.h"

namespace act = engine::act;
using moves::appear;
using moves::play;

static void grow(D_Control* control, float after) {
    // The control counts as visible from the start; its scale of 0 hides it until the delay is
    // over.
    control->setVisible(true);
    control->setScale(0);
    play(control, {act::delay(after), act::scaleTo(0.2f, 1)});
}

void UnearthlyBattleResultFrame::Show() {
    if (IsShow()) return;
    BaseFrame::Show();
    _refreshInfo();
    if (StepManager::m_pThis->IsGuide()) StepManager::m_pThis->checkStep(true);
}

void UnearthlyBattleResultFrame::Close(bool) {
    // This check also keeps a second call from popping State_CardBattle again.
    if (!IsShow()) return;
    for (const char* path : {"GetList.Tip", "Win", "Halo", "Lose", "LoseEx", "Name", "BottomBorder", "Sword"})
        Get(path)->stopAllActions();
    BaseFrame::Close(false);
    GameStateMgr::m_pThis->PopGameState(State_CardBattle);
    UnearthlyBattleFrame::m_pThis->Close(false);
}

void UnearthlyBattleResultFrame::_initUI() {
    GetRoot()->SetEvtPriority(-3);
    Get("Lose")->setAnchor({0.1f, 0.9f});
    Get("Bkg")->setOpacity(77);
    Click("Bkg", [this] {
        // Tips appears 1.3 seconds after the start, so taps during the opening movements do
        // nothing.
        if (Get("Tips")->isVisible()) Close(false);
    });
}

void UnearthlyBattleResultFrame::_setText() {
    TextId("Txt2", Phrase::Defeat);
    TextId("Tips", Phrase::TapBeside);
    TextId("GetList.Tip.Txt1", 165029);
    TextId("GetList.Tip.Txt2", 165030);
    TextId("GetList.Box0.Txt", 165003);
}

void UnearthlyBattleResultFrame::_refreshInfo() {
    const MSG_RESP_FINISHBATTLE& result = *my<Player_Attack>()->GetFinishedBattle();
    const T_UnearthlyKindInfo* kind = StaticDB::GetUnearthlyKindInfo(u16(result.crystal));
    const bool isWon = result.result;
    for (const char* ground : {"Bkg", "Bkg0"})
        Get(ground)->setColor(isWon ? engine::Color(5, 1, 1) : engine::Color(2, 7, 13));
    Visible({{"Win", isWon}, {"Halo", isWon}, {"GetList", isWon}, {"Lose", !isWon}, {"LoseEx", !isWon}});
    for (const char* part : {"Sword", "BottomBorder"}) Grey(part, !isWon);
    // Chapter 3 with kind number 5 reads "3-5"; the name stays empty if the kind is not in the
    // table.
    Text("Name", kind ? FormatText("%d-%d", {kind->Chapter->ChapterID, kind->KindNumber}) : "");
    HideLeftovers({"Victory", "Txt2"});
    if (isWon) {
        _playVictory();
        _showRewards(kind, result);
    } else {
        _playDefeat();
    }
    appear(Get("Name"), 0.4f);
    appear(Get("Tips"), 1.3f);
    D_Control* border = Get("BottomBorder");
    border->setScaleY(0);
    play(border, {act::scaleTo(0.4f, 1, 1)});
    grow(Get("Sword"), 0);
}

void UnearthlyBattleResultFrame::_playVictory() {
    D_Control *banner = Get("Win"), *halo = Get("Halo");
    banner->setScale(3);
    banner->setOpacity(0);
    play(banner, {act::together({act::fadeIn(0.3f), act::scaleTo(0.3f, 0.8f)}), act::scaleTo(0.2f, 1)});
    // GetControl is used with a check because the layout may have no Victory word.
    if (D_Control* word = GetControl("Victory")) appear(word, 0.4f);
    halo->setOpacity(0);
    play(halo, {act::delay(0.4f), act::fadeIn(0.6f)});

    constexpr int Glow = 999;  // a tag
    engine::Node* parent = banner->getParent();
    // The glow removes itself only at the end of its movement, so one from an interrupted run may
    // still be there and is taken away first.
    if (engine::Node* old = parent->getChildByTag(Glow)) old->removeFromParent();
    auto* glow = dynamic_cast<D_Image*>(banner->Clone());
    if (!glow) return;
    glow->setPosition(banner->getPosition());
    glow->SetBlendType(1);
    glow->setVisible(false);
    parent->addChild(glow, banner->getZ() + 1, Glow);
    play(glow, {act::delay(0.3f), act::show(), act::together({act::fadeIn(0.4f), act::scaleTo(0.4f, 1.5f)}),
                act::removeSelf()});
}

int UnearthlyBattleResultFrame::_restingY(D_Control* control) {
    // A tag below 1 counts as not stored yet. The first call must come before the control is
    // moved, or the moved height would be kept as its resting place.
    if (control->getTag() < 1) control->setTag(int(control->getPositionY()));
    return control->getTag();
}

void UnearthlyBattleResultFrame::_playDefeat() {
    D_Control *banner = Get("Lose"), *rest = Get("LoseEx");
    const float x = banner->getPositionX(), y = float(_restingY(banner)), restY = float(_restingY(rest));
    banner->setPositionY(y + 500);
    banner->setRotation(-15);
    play(banner, {act::delay(0.3f), act::moveTo(0.3f, {x, y - 20}), act::moveTo(0.1f, {x, y}), act::rotateTo(0.1f, 0)});
    rest->setVisible(false);
    rest->setScale(0.8f);
    rest->setPositionY(restY + 50);
    // The banner reaches its place after 0.3 + 0.3 + 0.1 = 0.7 seconds, so this part appears at
    // 0.65, just as it lands.
    play(rest,
         {act::delay(0.65f), act::show(), act::scaleTo(0.2f, 1), act::moveTo(0.2f, {rest->getPositionX(), restY})});
    appear(Get("Txt2"), 1.3f);
}

// ---- rewards

void UnearthlyBattleResultFrame::_showRewards(const T_UnearthlyKindInfo* kind, const MSG_RESP_FINISHBATTLE& result) {
    constexpr int Gap = 28;
    const bool isPaid = result.exp > 0 && kind;
    int places = 0;
    while (GetControl(FormatText("GetList.Item%d", {places}))) ++places;
    // No more rewards are shown than the layout has Item controls, which the loop above counts by
    // trying Item0, Item1 and so on until one is missing.
    const int count = isPaid ? std::min(int(kind->NormalReward.size()), places) : 0;
    Visible("GetList.Tip", false);
    if (isPaid) appear(Get("GetList.Tip"), 1.5f);
    Visible("GetList.Tip.Txt2");
    const int whole = Get("GetList")->_width(), width = Get("GetList.Item0")->_width();
    // Centres the row, with no gap after its last cell. In a list 600 wide, two cells of 100 take
    // 2 * 128 - 28 = 228, so the row starts at 300 - 114 = 186 and the second cell stands at 314.
    const int start = whole / 2 - (count * (width + Gap) - Gap) / 2;
    ForEach("GetList.Item%d", 0, places - 1, [&](D_Canvas& cell, int n) {
        // Every cell is hidden first so that rewards from an earlier result don't remain.
        cell.setVisible(false);
        if (n >= count) return;
        const auto [item, amount] = kind->NormalReward[size_t(n)];
        cell.Text("Num", "%d", amount);
        if (const T_ItemInfo* info = StaticDB::GetItemDBInfo(item)) cell.Image("Icon", info->icon.data());
        const int x = start + n * (width + Gap);
        // If IsArial() holds, the row is mirrored: 186 becomes 600 - 100 - 186 = 314, and the
        // first reward stands on the right.
        cell.setPositionX(float(IsArial() ? whole - width - x : x));
        grow(&cell, 0.9f);
    });
    _showBox(result.money, !count);
}

void UnearthlyBattleResultFrame::_showBox(int slot, bool isAlone) {
    auto& box = *Get<D_Canvas>("GetList.Box0");
    // The height is fetched before the box is moved, so a box once centred alone can return to its
    // place below other rewards.
    const int y = _restingY(&box);
    // Hidden before the slot is checked, so that a result without a box, with a slot below 1,
    // doesn't show the last one.
    box.setVisible(false);
    if (slot < 1) return;
    constexpr int Full = 3;
    const UCBoxInfo* info = Player_Unearthly::m_pThis->GetBoxInfo(slot);
    const D_Control* list = Get("GetList");
    box.setPositionY(float(isAlone ? (list->_height() - box._height()) / 2 : y));
    box.Image("Box", "ui/res/Unearthly/m_b%d.png", slot);
    box.Visible("Txt", info && info->grade >= Full);
    grow(&box, 0.8f);
}
