/*
 * Builds the table from the game that Player_MiniGame holds, lets the player choose cards, shows
 * what they are worth by the local rules and sends them to the server to be played or discarded.
 * _send locks the table; a refusal opens it again through Unlock, an answer through _goOn once its
 * movements are done and the game goes on. Moving hero cards doesn't take the lock but counts its
 * unanswered requests. A card's index in m_selected is also its bit in m_scoring, so the order of
 * choice must last until the hand has been counted.
 */
#include "Classes/UI/Event/HeroPoker/HeroCardPlayFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HeroPoker.h"
#include "Classes/DBC/Table.h"
#include "Classes/Logic/Event/HeroPoker/PokerInterface.h"
#include "Classes/Logic/Event/MiniGame/MiniGameEvents.h"
#include "Classes/Logic/Event/MiniGame/Player_MiniGame.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Effect.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/AlertSimpleDescFrame.h"
#include "Classes/UI/Event/HeroPoker/CardsRest.h"
#include "Classes/UI/Event/HeroPoker/HeroCardInfoFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardKindFrame.h"
#include "Classes/UI/Event/HeroPoker/HeroCardSelectLevelFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ProgressEx.h"

using namespace engine;

static const T_MiniGame_HeroCard& table() { return StaticDB::GetMiniGameHeroCardInfo(); }
static Player_MiniGame& player() { return *Player_MiniGame::m_pThis.get(); }
static const MsgHeroPokerGame& game() { return player().GetHeroPokerGame(); }

void HeroCardPlayFrame::_initUI() {
    Click("ButtonClose", &HeroCardPlayFrame::_leave);
    Click("#ButtonPlay", [this] { _send(Move_Play); });
    Click("#ButtonDelete", [this] { _send(Move_Discard); });
    Click("#ButtonCardManage", [this] {
        if (!m_isLocked) HeroCardKindFrame::m_pThis->Show(HeroCardKindFrame::Tab_Deck);
    });
    Click("#BtnInfoBoss", &HeroCardPlayFrame::_describeBoss);
    Click("CanvasReward.Canvas.BtnSkip", &HeroCardPlayFrame::_skip);
    for (int place = 0; place < 3; ++place) {
        const std::string slot = FormatText("CanvasReward.Canvas.Canvas%d", {place + 1});
        m_offerX[size_t(place)] = Get(slot)->getPositionX();
        Click(slot + ".a", [this, place] { _tellOffer(place); });
        Click(slot + ".BtnSelect", [this, place] { _take(place); });
    }
    // Both positions are read here from the untouched layout, because _refresh may swap the two
    // figures and _strike still measures the distance between the original places.
    m_heroX = Get("CanvasBottom.RoleRootMy")->getPositionX();
    m_bossX = Get("CanvasBottom.RoleRootBoss")->getPositionX();
    Visible({{"Model", false}, {"CanvasTopCenter.Canvas2", false}});
    HideLeftovers({"CanvasEffect.CanvasItem"});
    m_heroes.Bind(this, "CanvasTopCenter.Canvas1.ListBoxCard1", &HeroCardPlayFrame::_fillHeroCard);
    m_heroes.OnClick(this, &HeroCardPlayFrame::_tellHeroCard);
}

void HeroCardPlayFrame::_initData() {
    Listen(HeroCardMoved, &HeroCardPlayFrame::_orderHeroCards);
    Listen(MiniGameChanged, [this](E_ACTIVITY_TYPEID activity) {
        if (activity != Activity_HeroCards || !IsShow()) return;
        _refreshCounts();
        // While the table is locked, the movements count m_chips and m_mults up step by step;
        // working them out anew would put them back to the start.
        if (!m_isLocked) _refreshMultsAndChips();
    });
    Listen(SessionResumed, [] { RequestMiniGameHeroCardGameStart(Start_Resume); });  // the table as the server has it
    m_isLocked = m_isMoving = false;
    m_unanswered = 0;
    Get("CanvasEffect")->stopAllActions();  // steps of a hand that was being played when the connection broke
    // _refreshHp looks at the last answer. One left from an earlier game that ended with
    // Poker_GameOver would make it show 0 plays and the old game's damage.
    m_answer = {};
    Visible({{"CanvasReward", false}, {"CanvasBottom", false}, {"CanvasBottom.Canvas2", false}});
    for (const char* light : {"CanvasTopCenter.Canvas1.ImageLight", "CanvasBottom.Canvas2.CanvasScore.Image",
                              "CanvasBottom.Canvas2.CanvasRate.Image"}) {
        Get(light)->SetRecursiveCascadeOpacityEnabled(true);
        Get(light)->setOpacity(0);
    }
    Image("CanvasBottom.RoleRootMy.ImgHero", table().HeroImg);
    if (const HeroPokerBlind* blind = game().CurrentBlind()) {
        m_blind = blind->id;
        // A blind without a boss of its own gets 1 if it is the first of the game and 2 otherwise.
        // A blind with boss 7 keeps 7. Numbers 1 and 2 stay below FirstWithRule in _refresh, so
        // the info button is hidden for them.
        m_boss = blind->boss ? blind->boss : blind == game().blinds ? 1 : 2;
    }
    if (const auto* boss = Find(table().bosses, u8(m_boss))) Image("CanvasBottom.RoleRootBoss.ImgHero", boss->CardImg);
    for (const char* hero : {"CanvasBottom.RoleRootMy.ImgHero", "CanvasBottom.RoleRootBoss.ImgHero"})
        PlayBreathingAnim(Get(hero));
    if (game().state == Poker_Playing) _refresh();
    _refreshListBox1();
    _refreshCounts();
    if (game().state == Poker_Rewards) _showCanvasReward();
}

// The rules go on while another screen covers the table.
void HeroCardPlayFrame::Show() {
    if (auto* choice = HeroCardSelectLevelFrame::m_pThis.Shown()) choice->Close(false);
    const bool wasShown = IsShow();
    BaseFrame::Show();
    if (wasShown) _fillAnew();
    if (IsShow() && game().state == Poker_Playing) PokerInterface::m_This->StartBout();
}

void HeroCardPlayFrame::Close(bool animated) {
    // The layout may not have been loaded yet, and then there is nothing to stop. Otherwise the
    // actions on CanvasEffect must end here, since they hold the calls queued by _then, which
    // would go on to use cards that are removed below.
    if (GetRoot()) {
        for (const char* moving :
             {"CanvasEffect", "CanvasBottom", "CanvasReward", "CanvasBottom.RoleRootMy", "CanvasBottom.RoleRootBoss"})
            Get(moving)->stopAllActions();
        Get<D_Canvas>("CanvasBottom.Canvas1.CanvasCard")->RemoveAll();
        Get<D_Canvas>("CanvasEffect")->removeAllChildren();
    }
    // The entries hold plain pointers to the canvases just removed, so the list must be emptied
    // together with them.
    m_hand.clear();
    m_selected.clear();
    m_isLocked = m_isMoving = false;
    m_unanswered = 0;
    BaseFrame::Close(animated);
}

// The exchange tests and sets the flag in one step: of two calls in a row, the second gets false
// and must not send its request.
bool HeroCardPlayFrame::Lock() {
    if (std::exchange(m_isLocked, true)) return false;
    _refreshButtons();
    return true;
}

void HeroCardPlayFrame::Unlock() {
    // With two hero card moves under way, the first answer lowers the count to 1 and the table
    // stays as it is; the second reaches 0 and unlocks it. A refused play or discard comes with
    // the count at 0, which falls to -1 and is put back to 0 below.
    if (!IsShow() || --m_unanswered > 0) return;
    m_unanswered = 0;
    m_isLocked = false;
    _refreshButtons();
    _enableOffers(true);
}

// ---- the table

void HeroCardPlayFrame::_refresh() {
    constexpr int FirstWithRule = 3;
    m_isLocked = m_isMoving = false;
    Visible({{"CanvasBottom", true}, {"CanvasBottom.Canvas2", false}, {"#BtnInfoBoss", m_boss >= FirstWithRule}});
    Get("CanvasBottom.RoleRootMy")->setPositionX(IsArial() ? m_bossX : m_heroX);
    Get("CanvasBottom.RoleRootBoss")->setPositionX(IsArial() ? m_heroX : m_bossX);
    Get("CanvasEffect")->stopAllActions();  // steps of a hand still being played hold its cards
    Get<D_Canvas>("CanvasBottom.Canvas1.CanvasCard")->RemoveAll();
    m_hand.clear();
    m_selected.clear();
    // The list was just emptied, so this test skips an id that the server's hand holds twice; ids
    // must be unique for _find and m_selected.
    for (const HeroPokerHandCard& entry : game().Hand())
        if (!_find(entry.id)) m_hand.push_back(_createCard(entry));
    // Cards of equal kind keep the order in which the server lists them.
    std::ranges::stable_sort(m_hand, std::greater(), &Card::kind);
    for (size_t i = 0; i < m_hand.size(); ++i) m_hand[i].canvas->setPosition(_slot(i, m_hand.size()));
    const auto& places = Get<D_Canvas>("CanvasBottom.Canvas1.CanvasCardPos")->GetControls();
    if (places.size() > 2 && !m_hand.empty()) {
        const float first = m_hand.front().canvas->getPositionX(), last = m_hand.back().canvas->getPositionX();
        const float width = std::abs(last - first) + float(places[0]->_width());
        // Moves the container and not the cards, whose own positions stay those of _slot. With a
        // bottom 1000 wide, outer cards at 0 and 700 and places 100 wide, the width is 800 and the
        // container goes to (1000 - 800) / 2 - 0 = 100. The smaller of the two ends is subtracted,
        // so places may also run from right to left.
        Get("CanvasBottom.Canvas1.CanvasCard")
            ->setPositionX((float(Get("CanvasBottom")->_width()) - width) / 2 - std::min(first, last));
    }
    _refreshHp();
    _refreshButtons();
}

// If a boss has more hit points than a bar can count, the bar shows his share.
void HeroCardPlayFrame::_refreshHp() {
    constexpr int Whole = 1000;
    const bool isOver = m_answer.end == Poker_GameOver;
    const int plays = isOver ? 0 : game().plays;
    const i64 most = Player_MiniGame::GetHeroCardCurBlindBossHp(m_blind, m_boss);
    // Chips and mults arrive multiplied by 100. Chips of 12000 and mults of 250 give 120 * 250 /
    // 100 = 300, that is 120 times 2.5. The first division drops a fraction of a chip, and i64
    // keeps the product from overflowing an int.
    const i64 last = i64(m_answer.chips) / 100 * m_answer.mults / 100;
    // After a lost game the damage is that of the old game plus the last hand; otherwise the
    // current game's damage is taken as it is. A blow larger than what is left stops at 0.
    const i64 left = std::max<i64>(most - (isOver ? player().GetOldHeroPokerGame().damage + last : game().damage), 0);
    Text("#ButtonPlay.LabelPlayNum", "%d/%d", plays, game().basePlays);
    Text("CanvasBottom.RoleRootMy.LabelProgressNum", "%d/%d", plays, game().basePlays);
    Text("CanvasBottom.RoleRootBoss.LabelProgressNum", "%d/%d", left, most);
    const auto fill = [this](const char* bar, double share) {
        Get<D_ProgressEx>(bar)->SetMaximum(Whole);
        Get<D_ProgressEx>(bar)->SetContentValue(int(share * Whole));
    };
    // Each bar gets a share of 1000 steps: 3 of 4 plays fill 750. A total of 0 gives an empty bar
    // instead of a division by zero.
    fill("CanvasBottom.RoleRootMy.Progress", game().basePlays ? double(plays) / game().basePlays : 0);
    fill("CanvasBottom.RoleRootBoss.Progress", most ? double(left) / double(most) : 0);
}

void HeroCardPlayFrame::_refreshCounts() {
    _refreshLibrary();
    Text("#ButtonDelete.LabelDeleteNum", "%d/%d", game().discards, game().baseDiscards);
    Text("CanvasTop.CanvasRevival.Label", "%d", game().cash);
    _refreshRedTip("#ButtonCardManage", player().IsCommonRedTip(Activity_HeroCards, Reward_Own));
}

void HeroCardPlayFrame::_refreshLibrary() {
    const auto library = game().Library();
    Text("#ButtonCardManage.Label", "%d/%d", std::ranges::count(library, Pile_Draw, &HeroPokerLibraryCard::pile),
         library.size());
}

void HeroCardPlayFrame::_refreshButtons() {
    const bool isReady = !m_isLocked && !m_selected.empty();
    // Both the lock and the selection are read here, so this must run after each change to either
    // of them.
    Enable("#ButtonPlay", isReady && game().plays);
    Enable("#ButtonDelete", isReady && game().discards);
}

void HeroCardPlayFrame::_refreshListBox1() {
    std::vector<u8> places;
    for (const HeroPokerHeroCard& card : game().Heroes()) places.push_back(card.id);
    Text("CanvasTopCenter.Canvas1.LabelNum", "%d/%d", places.size(), table().CardNumLmt[0]);
    // The label above counts the cards before the list is filled up with zeros to the limit. Two
    // hero cards with a limit of 5 show "2/5" and give two cards and three free places.
    places.resize(table().CardNumLmt[0]);
    m_heroes.BindItemDatas(places);
}

void HeroCardPlayFrame::_fillHeroCard(D_Canvas& cell, u8 id) {
    cell.Visible({{"Img", !id}, {"Card", id != 0}});
    cell.Image("Img", "ui/res/HeroCard/Empty_card.png");
    if (id) cell.Get<D_HeroCardItem>("Card")->SetCardId(id, Card_Hero);
}

bool HeroCardPlayFrame::_tellHeroCard(D_Canvas&, u8 id, int place) {
    if (id && !m_isLocked) HeroCardInfoFrame::m_pThis->ShowOwned(place);
    return false;
}

void HeroCardPlayFrame::_showValues(i64 chips, double mults) {
    // Whole multipliers are shown without decimals, others with two: 12 gives "12" and 2.5 gives
    // "2.50".
    const bool isWhole = mults == std::trunc(mults);
    Text("CanvasBottom.Canvas2.CanvasScore.Label", "%d", chips);
    Text("CanvasBottom.Canvas2.CanvasRate.Label", FormatText(isWhole ? "%.0f" : "%.2f", {mults}));
}

// What the chosen cards are worth, before hero cards add to it.
void HeroCardPlayFrame::_refreshMultsAndChips() {
    // The selection is tested in the order of choice, and _play and _countCards later read
    // m_scoring by that order. Each change of m_selected by the player must therefore be followed
    // by this call.
    const ePokerCardFormation hand = PokerInterface::m_This->TestCardFormation(m_selected, m_scoring);
    const auto* pattern = Find(table().patterns, u8(hand));
    const auto* level = pattern ? Nth(pattern->levels, player().GetHeroPokerLevelInfo(hand).level) : nullptr;
    // If the table has no pattern for the hand, or no entry for the player's level of it, the
    // panel is hidden and m_chips and m_mults keep their former values.
    Visible("CanvasBottom.Canvas2", level);
    if (!level) return;
    m_chips = level->TypeChips;
    m_mults = level->TypeMults;
    TextId("CanvasBottom.Canvas2.LabelCardType", pattern->NameText);
    Text("CanvasBottom.Canvas2.LabelTotal", "%d", m_chips * m_mults);
    _showValues(m_chips, double(m_mults));
}

void HeroCardPlayFrame::_describeBoss() {
    if (m_isLocked) return;
    if (const auto* boss = Find(table().bosses, u8(m_boss)))
        AlertSimpleDescFrame::m_pThis->Show(Phrase::Notice, boss->DescriptionText);
}

void HeroCardPlayFrame::_leave() {
    // The lock alone doesn't hold the player back: the table can be left while an answer is
    // awaited, but not while its movements run.
    if (!m_isMoving) Close(false);
}

// ---- cards

HeroCardPlayFrame::Card HeroCardPlayFrame::_createCard(const HeroPokerHandCard& entry) {
    const u8 id = entry.id, kind = entry.kind;
    auto* canvas = static_cast<D_Canvas*>(Get<D_Canvas>("Model")->Clone());
    Get<D_Canvas>("CanvasBottom.Canvas1.CanvasCard")->Append(canvas, FormatText("CardItem_%d", {id}));
    canvas->setVisible(true);
    canvas->SetZoomEnable(false);
    // The anchor is the middle of the lower edge, so a chosen card grows upwards and to both sides
    // while its foot stays in place.
    canvas->setAnchor({0.5f, 0});
    if (const auto* card = Find(StaticDB::GetMiniGameHeroCardInfo().commonCards, kind))
        ShowPokerCard(*canvas, *card, "Img", "ImgNum");
    canvas->HideLeftovers({"NoSelect"});
    canvas->Visible({{"ImageBg", false}, {"BtnInfo", false}});
    // The click keeps the id and no pointer to the entry, because entries change their places in
    // m_hand when it is sorted or cards leave it.
    canvas->OnClick([this, id](D_Control*) { _select(id); }, Audio_None);
    canvas->SetTouchEnable(true);
    canvas->Click(
        "BtnInfo", [kind] { HeroCardInfoFrame::m_pThis->Show(kind, Card_Common); }, Audio_None);
    return {canvas, id, kind};
}

// The pointer refers into m_hand and holds until the list next changes; null means that the card
// isn't in the hand.
HeroCardPlayFrame::Card* HeroCardPlayFrame::_find(u8 id) {
    const auto found = std::ranges::find(m_hand, id, &Card::id);
    return found == m_hand.end() ? nullptr : &*found;
}

// Where a layout has no places for cards, the hand stands in the middle, and cards of large hands closer together.
Point HeroCardPlayFrame::_slot(size_t place, size_t count) {
    const auto& places = Get<D_Canvas>("CanvasBottom.Canvas1.CanvasCardPos")->GetControls();  // the last is the pile
    if (places.size() > 2) {
        // The first two places set the distance for all cards, so `count` has no influence here.
        // With places at 60 and 160, the card at index 2 stands at 260.
        const float first = places[0]->getPositionX(), way = places[1]->getPositionX() - first;
        return {first + way * float(place), 0};
    }
    const float room = float(Get("CanvasBottom.Canvas1.CanvasCard")->_width()), width = float(Get("Model")->_width());
    // Let room be 1000, width 100 and the gap 8. Eight cards get min(108, 900 / 7) = 108 and the
    // first stands at (900 - 756) / 2 = 72; twelve get 900 / 11, about 81.8, overlap, and start at
    // 0. A single card avoids the division by zero and stands at 450.
    const float step = std::min(width + GetFixedSize(8), count > 1 ? (room - width) / float(count - 1) : width);
    return {(room - width - step * (float(count) - 1)) / 2 + step * float(place), 0};
}

void HeroCardPlayFrame::_select(u8 id) {
    constexpr int Grows = 1;
    Card* card = _find(id);
    if (m_isLocked || !card) return;
    // Erasing does the test as well: if the id was in the list, the tap has taken the card back;
    // if nothing was erased, it is a new choice. The limit below therefore stops a further choice
    // but not a withdrawal.
    const bool isChosen = !std::erase(m_selected, id);
    if (isChosen && m_selected.size() == MostPlayed) return;
    if (isChosen) m_selected.push_back(id);
    card->canvas->Visible({{"ImageBg", isChosen}, {"BtnInfo", isChosen}});
    card->canvas->stopActionByTag(Grows);  // a new card may still rise
    card->canvas->runAction(act::scaleTo(0.1f, isChosen ? 1.1f : 1))->setTag(Grows);
    _refreshButtons();
    _refreshMultsAndChips();
}

void HeroCardPlayFrame::_send(E_HeroPokerMove move) {
    // Lock must come last, because it changes the state: if a later condition returned from here,
    // the table would stay locked without a request that could open it.
    if (DoCardsRest() || m_selected.empty() || !Lock()) return;
    MSG_REQUEST_HEROPOKER_CARD_PLAYDISCARD request{};
    request.move = move;
    for (u8 id : m_selected) {
        request.cards[request.count++] = id;
        if (Card* card = _find(id)) card->canvas->Visible("BtnInfo", false);
    }
    RequestMiniGameHeroCardPlay(request);
}

std::vector<u8> HeroCardPlayFrame::GetHeroCards() const {
    // While moves are unanswered, the server's list is behind what the player has tapped, so his
    // own order counts.
    if (m_unanswered) return m_order;
    std::vector<u8> order;
    for (const HeroPokerHeroCard& card : game().Heroes()) order.push_back(card.id);
    return order;
}

// Each tap moves a card by one place, without waiting for the answer to the last one.
void HeroCardPlayFrame::_orderHeroCards(int place, int by) {
    MSG_REQUEST_HEROPOKER_ADJUST_JOKERPOS request{};
    // The order must be read before the count is raised, or the first move would start from an
    // m_order left by earlier ones. Both `place` and `place + by` must be indexes of held hero
    // cards. From 7, 3, 9, a move of place 0 by 1 gives 3, 7, 9, and a second tap builds on that.
    // Each request carries the full order and not just the swap.
    m_order = GetHeroCards();
    std::swap(m_order[size_t(place)], m_order[size_t(place + by)]);
    for (u8 id : m_order) request.heroes[request.count++] = id;
    ++m_unanswered;
    RequestMiniGameHeroCardAdjustPos(request);
}

void HeroCardPlayFrame::Server_RespMiniGameHeroCardAdjustPos(const MSG_RESP_HEROPOKER_ADJUST_JOKERPOS*) {
    if (!IsShow()) return;
    // Unlock counts this answer. When none is left open, GetHeroCards returns to the server's
    // order.
    Unlock();
    _refreshListBox1();
    _refreshCounts();
}
