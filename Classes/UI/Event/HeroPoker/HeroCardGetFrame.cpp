/*
 * Presents new cards after an opening effect and turns those that became coins. Show stores the
 * rewards and starts a timed sequence that ends in _reveal, while ShowFrame reveals them at once.
 * _reveal picks the fixed row or the list, and both fill their cells through _bindItem.
 */
#include "Classes/UI/Event/HeroPoker/HeroCardGetFrame.h"

#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Event/HeroPoker/HeroCardInfoFrame.h"
#include "Classes/UI/Reward/ResTipInfoPopFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"

using namespace engine;

void HeroCardGetFrame::_initUI() {
    Click("#BtnClose", [this] { Close(false); });
    m_list.Bind(this, "#List", &HeroCardGetFrame::_bindItem);
}

void HeroCardGetFrame::Show(const std::vector<TypeResInfoBig>& rewards) {
    enum { Opens = 806, Opened = 808 };
    if (rewards.empty()) return;
    Show(false);
    if (!IsShow()) return;
    m_rewards = rewards;
    Visible({{"#Items", false}, {"#List", false}});
    D_Canvas* stage = Get("#Items")->GetCanvas();
    stage->stopAllActions();
    stage->PlayUIEffect(Opens);
    // The second effect starts after 1.2 seconds and the cards appear 0.6 seconds later, 1.8 in
    // all.
    stage->runAction(act::sequence({act::delay(1.2f), act::call([=] { stage->PlayUIEffect(Opened); }), act::delay(0.6f),
                                    act::call([this] { _reveal(); })}));
}

// A game that has begun meanwhile covered the cards, perhaps before they were revealed.
void HeroCardGetFrame::ShowFrame() {
    FormBase2::ShowFrame();
    if (IsShow()) _reveal();
}

void HeroCardGetFrame::_reveal() {
    auto* row = Get<D_Canvas>("#Items");
    // The row holds as many cards as it has controls; a single reward more sends all of them to
    // the list.
    const bool fits = m_rewards.size() <= row->GetControls().size();
    Visible({{"#Items", fits}, {"#List", !fits}});
    if (!fits) return m_list.BindItemDatas(std::vector(m_rewards));
    size_t i = 0;
    for (const auto& control : row->GetControls()) {
        auto* cell = dynamic_cast<D_Canvas*>(control.get());
        control->setVisible(cell && i < m_rewards.size());
        if (cell && i < m_rewards.size()) _bindItem(*cell, m_rewards[i++]);
    }
    PlaceRow(row, Gaps_Around);
}

void HeroCardGetFrame::_bindItem(D_Canvas& cell, const TypeResInfoBig& reward) {
    constexpr float Turn = 0.15f;
    const auto* card = Find(StaticDB::GetMiniGameHeroCardInfo().heroCards, u8(reward.id));
    const auto show = [&cell](bool isCoins) { cell.Visible({{"Img", !isCoins}, {"R", isCoins}}); };
    // A list cell may be reused halfway through a turn, so the turn is stopped and the full width
    // restored.
    cell.stopAllActions();
    cell.setScale(1);
    cell.setAnchor({0.5f, 0.5f});
    cell.Text("R.N", "+%d", reward.amount);
    if (card) cell.Image("Img", "ui/res/HeroCard/HeroCard/%d.png", card->CardImg);
    show(!card);
    // The card narrows to nothing, changes to coins while it can't be seen, and widens again.
    if (card && reward.amount)
        cell.runAction(
            act::sequence({act::scaleTo(Turn, 0, 1), act::call([=] { show(true); }), act::scaleTo(Turn, 1)}));
    // An amount means coins, so the id becomes 0 and the tap explains the coins instead of a card.
    cell.OnClick([id = reward.amount ? u8(0) : u8(reward.id)](D_Control*) {
        id ? HeroCardInfoFrame::m_pThis->Show(id, Card_Hero)
           : ResTipInfoPopFrame::m_pThis->Show(RewardTypeChangeResType(Reward_PokerCoins));
    });
}
