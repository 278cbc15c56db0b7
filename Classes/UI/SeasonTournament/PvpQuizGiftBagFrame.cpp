/*
 * Offers gift bags as bets on one position of the bracket that PvpQuizFrame shows. Only the
 * position is kept here; the division, the players and the earlier bets are read from that frame's
 * last answer. _setText fills the slots from the static table, and RefreshGuessButtons decides
 * which bags can still be bought, both on Show and after each answer that PvpQuizFrame accepts.
 * _buy checks the conditions and sends the bet.
 */
#include "Classes/UI/SeasonTournament/PvpQuizGiftBagFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/DBC/StaticDB_PvpKing.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/SeasonTournament/Player_Season.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/UI/SeasonTournament/PvpQuizFrame.h"
#include "Classes/UI/SeasonTournament/PvpTeamViewFrame.h"
#include "uitoolkit/D_Canvas.h"

static const MSG_RESP_PVP_GUESS_INFO& info() { return PvpQuizFrame::m_pThis->GetGuessInfo(); }

void PvpQuizGiftBagFrame::_initUI() { Click("#ButtonTeam", &PvpQuizGiftBagFrame::_showTeam); }

void PvpQuizGiftBagFrame::_setText() {
    TextId("#ButtonTeam.Label", 174056);
    TextId("CanvasMain.CanvasTitle.LabelTitle", 174090);
    const std::vector<T_PvpKingQuizReward>& bags = StaticDB::GetPvpKing().bags;
    Get<D_Canvas>("#CanvasGiftBags")->ForEach("CanvasGiftBag%d", 1, Bags, [&](D_Canvas& slot, int n) {
        // Slots count from 1 and rows from 0, so slot 1 shows bags[0]. A slot beyond the table is
        // hidden and left without a click handler.
        slot.setVisible(size_t(n) <= bags.size());
        if (size_t(n) > bags.size()) return;
        const T_PvpKingQuizReward& bag = bags[size_t(n) - 1];
        slot.Text("ButtonGuess.LabelValue", "%d", int(bag.Type));
        slot.TextId("ButtonGuess.Label", 174091);
        slot.TextId("CanvasTitle.LabelTitle", bag.TextId);
        if (const T_NobilityInfo* rank = StaticDB::GetNobilityInfo(bag.TitleID - 1)) {
            slot.Image("CanvasNobility.Image", rank->Icon);
            slot.Image("CanvasNobility.ImageLevel", rank->Icon1);
        }
        slot.Rewards("CanvasItems", bag.Reward, {.gap = 0, .centred = true});
        slot.Click("ButtonGuess", [this, n] { _buy(size_t(n) - 1); });
    });
}

void PvpQuizGiftBagFrame::Show(int position) {
    m_position = position;
    Show(true);
    // This has to follow Show, because it does nothing while the frame is hidden.
    RefreshGuessButtons();
}

const MsgPVPPlayer* PvpQuizGiftBagFrame::_player() const {
    const auto found =
        std::ranges::find_if(info().players, [this](const MsgPVPPlayer& one) { return one.position == m_position; });
    // Position 0 gives null even if an entry carries it. The pointer leads into PvpQuizFrame's
    // answer and must not be kept beyond the next one.
    return m_position && found != info().players.end() ? &*found : nullptr;
}

// A player can only bet on one competitor in a division.
void PvpQuizGiftBagFrame::RefreshGuessButtons() {
    if (!IsShow()) return;
    // With a bet on position 3, all buttons are off at position 5, while at 3 only the bags
    // already bought are off. A position of 0 means no bet yet, which blocks nothing.
    const bool isElsewhere = info().position && info().position != m_position;
    for (int n = 1; n <= Bags; ++n)
        Enable(FormatText("#CanvasGiftBags.CanvasGiftBag%d.ButtonGuess", {n}),
               !isElsewhere && !std::ranges::count(info().bags, u8(n)));
}

void PvpQuizGiftBagFrame::_buy(size_t index) {
    constexpr int NotNow = 174099, NotNoble = 36599;
    const T_PvpKingQuizReward& bag = StaticDB::GetPvpKing().bags[index];
    const T_NobilityInfo* rank = GetMainPlayer()->GetNobilibyInfo();
    // The checks stop at the first refusal. TitleID is one above the rank's index: a bag with
    // TitleID 3 needs index 2 or higher, and one with 0 is open to a player without a rank.
    if (Refuse(Player_Season::m_pThis->GetInfo().stage != PvpStage_Bets, NotNow) ||
        Refuse((rank ? rank->index + 1 : 0) < bag.TitleID, NotNoble) ||
        Refuse(GetMainPlayer()->GetCredit() < int(bag.Type), Phrase::TooLittleCredit))
        return;
    // The division comes from the answer on display, so the bet fits the shown bracket even if
    // PvpQuizFrame is already asking for another.
    RequestPvpGroupInfo(PvpGroup_Bet, 1, info().division, u8(m_position), bag.Only);
}

void PvpQuizGiftBagFrame::_showTeam() {
    const MsgPVPPlayer* player = _player();
    MSG_REQUEST_PVP_PLAYER_LINE_UP request{};
    request.isPlace = request.session = 1;
    request.division = info().division;
    request.group = request.Finals;
    request.position = u8(m_position);
    // A robot is named by its negated position, so the one at 6 becomes -6; for others, or when no
    // player is found, the field is 0.
    request.user = player && player->kind == MsgPVPPlayer::Robot ? -m_position : 0;
    PvpTeamViewFrame::m_pThis->Show(request, player);
}
