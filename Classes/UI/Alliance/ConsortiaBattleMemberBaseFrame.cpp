/*
 * Loads the members of one opposing alliance and turns taps on their cards into attacks, leaving
 * the drawing to derived windows. _ask sends the request, _take gathers the parts of the answer in
 * m_arriving, and the last part replaces m_members and calls _addMemberList. Cards refer to
 * members by their index in m_members, while the selection is kept as a user id. An attack passes
 * from _cardClick or the button to _attack, then through the revival question to _attackRevive.
 */
#include "Classes/UI/Alliance/ConsortiaBattleMemberBaseFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Alliance/Player_ConsortiaBattle.h"
#include "Classes/Logic/Battle/Player_Battle.h"
#include "Classes/Logic/Battle/Player_ModeBattles.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Reward/ReviveHeroFrame.h"
#include "uitoolkit/D_Canvas.h"

static Player_ConsortiaBattle* battle() { return Player_ConsortiaBattle::m_pThis; }

void ConsortiaBattleMemberBaseFrame::Show(u32 alliance) {
    if (!battle()->IsConsortiaBattleValid()) return;
    // Must be set before the base class shows the window, since _beginData requests the members of
    // m_alliance.
    m_alliance = alliance;
    BaseFrame::Show();
}

// Also runs when the screen comes back from below another one. If the season has ended meanwhile, it closes at once.
void ConsortiaBattleMemberBaseFrame::_beginData() {
    BaseFrame::_beginData();
    Listen(ConsortiaBattleMembersCame, &ConsortiaBattleMemberBaseFrame::_take);
    Listen(ConsortiaBattleChanged, &ConsortiaBattleMemberBaseFrame::_refresh);
    // A lost connection may have cut off the answer halfway, so the whole list is requested again.
    Listen(SessionResumed, [this] {
        if (IsShow()) _ask();
    });
    m_members.clear();
    m_selected = 0;
    if (battle()->IsConsortiaBattleValid()) _ask();
}

// The list is asked for from the start, because a broken list can't be continued.
void ConsortiaBattleMemberBaseFrame::_ask() {
    m_arriving.clear();
    RequestConsortiaBattleMember(m_alliance);
}

void ConsortiaBattleMemberBaseFrame::_take(const MSG_RESP_CONSORTIA_BATTLE_MEMBER* part) {
    // A part with an error is dropped, and the members already on display stay as they are.
    if (part->result || !IsShow()) return;
    for (const ConsortiaBattleMember member : part->members()) m_arriving.push_back(member);
    if (part->isLast != 1) return;
    // The exchange also leaves m_arriving empty for the next answer.
    m_members = std::exchange(m_arriving, {});
    // Members of equal power keep the order in which the server sent them: powers 300, 500, 300
    // become 500, then the first 300, then the other.
    std::ranges::stable_sort(m_members, std::greater(), [](const auto& member) { return u32(member.power); });
    _addMemberList();
}

const ConsortiaBattleOpponentConsortia* ConsortiaBattleMemberBaseFrame::_opponent() {
    // The loop variable is a copy that dies with the loop, so the match is stored in m_opponent
    // and its address returned. The next successful call overwrites it.
    for (const ConsortiaBattleOpponentConsortia foe : battle()->GetInfo().opponents())
        if (foe.id == m_alliance) return &(m_opponent = foe);
    return nullptr;
}

bool ConsortiaBattleMemberBaseFrame::_fillCard(D_Canvas& card, size_t index, const char* mark) {
    card.setVisible(index < m_members.size());
    // A card without a member is hidden and reported as not beaten, so callers don't grey it.
    if (!card.isVisible()) return true;
    const ConsortiaBattleMember& member = m_members[index];
    const bool isBeaten = battle()->IsBeaten(member.user);
    card.setTag(int(index));
    if (card.GetControl("LabelName")) card.Text("LabelName", PlainText(TextOf(member.name)));
    card.Text("LabelPower", "%d", u32(member.power));
    card.Visible(mark, member.user == m_selected);
    card.SetTouchEnable(!isBeaten);
    card.OnClick([this](D_Control* card) { _cardClick(card); });
    return !isBeaten;
}

void ConsortiaBattleMemberBaseFrame::_cardClick(D_Control* card) {
    // The tag is an index into the current m_members. Whoever replaces that list must refill the
    // cards as well, or a tap would pick the wrong member or make at() throw.
    const i64 user = m_members.at(size_t(card->getTag())).user;
    if (user == m_selected) return _attack();
    m_selected = user;
    _refresh();
}

void ConsortiaBattleMemberBaseFrame::_attack() {
    if (Refuse(!battle()->GetChallengesLeft(), Phrase::ThatWasAll) || !m_selected) return;
    ReviveHeroFrame::CheckRevive(this, [this](bool revived) { _attackRevive(revived); });
}

void ConsortiaBattleMemberBaseFrame::_attackRevive(bool revived) {
    if (!m_selected) return;  // the list was filled again while the question was open
    if (Refuse(!revived && !my<Player_Battle>()->CheckBattle(), Phrase::NoTroops)) return;
    my<Player_ModeBattles>()->AttackConsortiaBattle(m_selected, revived);
    // Keeps a second tap on the button from sending the attack again. The next _refresh decides
    // anew whether it may be used.
    _enableAttack(false);
}
