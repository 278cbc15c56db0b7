/*
 * Deals up to five cards, face down, turns them over and lets the player take one. Show stores the
 * cards and either opens the window or deals again in the open one, and _initData holds the battle
 * once for the whole time. A taken card grows and flies off, then the window closes and the card's
 * place is reported to EndlessTowerInterface. Touch is off while cards turn or fly, so only one
 * card can be taken from a deal.
 */
#include "Classes/UI/Towers/TowerDefenseBoxRewardFrame.h"

#include "Classes/DBC/StaticDB_TDInstance.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Towers/EndlessTowerInterface.h"
#include "Classes/Logic/Towers/Player_TowerDefence.h"
#include "Classes/UI/Towers/TowerHeroes.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

void TowerDefenseBoxRewardFrame::Show(const EffectCards& cards) {
    if (cards.empty()) return;
    // Stored before anything is shown, because _deal reads its cards from here.
    m_cards = cards;
    m_cards.resize(std::min<size_t>(m_cards.size(), Slots));
    // An open window only deals again. Going through _initData a second time would hold the battle
    // twice.
    IsShow() ? _deal() : Show(true);
}

void TowerDefenseBoxRewardFrame::_initUI() {
    Click("#BtnSel", [] { EndlessTowerInterface::Instance()->RefreshLordItem(); });
}

void TowerDefenseBoxRewardFrame::_initData() {
    m_isHeld = EndlessTowerInterface::Instance()->ShowUI(true);
    _deal();
}

void TowerDefenseBoxRewardFrame::_doClose() {
    FormBase2::_doClose();
    // Lets the battle go only if this window holds it, and clears the flag so that a second close
    // can't do it again.
    if (std::exchange(m_isHeld, false)) EndlessTowerInterface::Instance()->ShowUI(false);
}

// All cards turn together. Until then the player can't take one.
void TowerDefenseBoxRewardFrame::_deal() {
    constexpr int Glow = 497;
    constexpr u8 Refreshes = 2;
    constexpr float Gap = 8, Room = 4;
    const int count = int(m_cards.size()), left = EndlessTowerProcessor::Instance()->GetLordItemRFH();
    const bool canRefresh = left && my<Player_TowerDefence>()->IsTDPrivilegeBuyed();
    Visible({{"#BtnSel", canRefresh}, {"CanvasMain.LabelTopTip", true}});
    Text("#BtnSel.LabelNum", "(%d/%d)", left, StaticDB::GetTDPrivilege(Refreshes));
    Get("#BtnSel")->SetTouchEnable(false);
    auto* row = Get<D_Canvas>("#CanvasList");
    const float width = Get("#CanvasCard0")->getContentSize().width;
    row->setContentSize({float(count) * (width + Room), row->getContentSize().height});
    row->Center();
    // Runs over all five slots, because unused ones must be hidden and rid of actions from an
    // earlier deal.
    ForEach("#CanvasCard%d", 0, Slots - 1, [&](D_Canvas& slot, int i) {
        slot.setVisible(i < count);
        slot.stopAllActions();
        if (i >= count) return;
        slot.Visible({{"Canvasback", true}, {"CanvasFront", false}});
        slot.SetTouchEnable(false);
        const auto scale = float(slot.GetScaleFixed());
        // An earlier choice may have left the slot shrunk to 0 or enlarged.
        slot.setScale(scale);
        const auto take = [=, this](D_Control* card) {
            if (!card->IsMoved()) _take(*static_cast<D_Canvas*>(card), i);  // a drag scrolls the card's text
        };
        slot.OnClick(take, Audio_None);
        // The card narrows to no width, changes its face while it can't be seen, and widens again,
        // 0.4 seconds in all.
        slot.runAction(act::sequence({act::scaleTo(0.2f, 0, 0.6f * scale), act::call([=, this, &slot] {
                                          TurnTowerCard(slot, m_cards[size_t(i)]);
                                          slot.PlayUIEffect(Glow);
                                      }),
                                      act::scaleTo(0.2f, scale), act::call([this, &slot] {
                                          slot.SetTouchEnable(true);
                                          Get("#BtnSel")->SetTouchEnable(true);
                                      })}));
    });
    Tool_forceDoLayout(row, Gap);
}

void TowerDefenseBoxRewardFrame::_take(D_Canvas& taken, int place) {
    PlayClickSound();
    Visible("CanvasMain.LabelTopTip", false);
    Get("#BtnSel")->SetTouchEnable(false);
    ForEach("#CanvasCard%d", 0, int(m_cards.size()) - 1, [&](D_Canvas& slot, int) {
        slot.SetTouchEnable(false);
        // Stops a turn still under way, whose last step would make the slot and the button
        // touchable again.
        slot.stopAllActions();
        if (&slot != &taken) slot.runAction(act::scaleTo(0.2f, 0));
    });
    taken.runAction(
        act::sequence({act::scaleTo(0.2f, 1.15f * float(taken.GetScaleFixed())), act::call([=, this, &taken] {
                           FlyTowerCard(taken);
                           Close(false);
                           // The place counts from 0 and refers to the cards dealt last. It is
                           // reported after Close, when the card is on its way.
                           EndlessTowerInterface::Instance()->GetLordItem(place);
                       })}));
}
