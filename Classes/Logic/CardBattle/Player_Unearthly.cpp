/*
 * Mirrors what the server knows of the player's cards, boxes and progress: an info message
 * rebuilds all three and then chooses the stage to offer next. UnearthlyChanged tells listeners to
 * read the new state from here. A battle takes two steps: UnearthlyBattle sends the request and
 * marks it as pending, and the answer removes the mark, prepares the scene and starts the fight.
 */
#include "Classes/Logic/CardBattle/Player_Unearthly.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/Logic/Battle/ChoosePlayer.h"
#include "Classes/Logic/Battle/Player_Attack.h"
#include "Classes/Logic/CardBattle/SweepBattleInterface.h"
#include "Classes/Logic/City/GameAIManager.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Game/GameStateMgr.h"
#include "Classes/Logic/Game/StepManager.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/UI/CardBattle/UnearthlyBattleFrame.h"
#include "Classes/UI/CardBattle/UnearthlyBattleSetFrame.h"
#include "Classes/UI/CardBattle/UnearthlyOpenBoxFrame.h"
#include "Classes/UI/CardBattle/UnearthlyUpFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"

static const AtLogin s_clear([] { Player_Unearthly::m_pThis->Clear(); });

// Assigning a fresh object resets every member to its default, so a new field needs an initializer
// but no line here.
void Player_Unearthly::Clear() { *this = {}; }

// ---- cards and boxes

const T_Unearthly_CardData* Player_Unearthly::GetCard(u16 card) const {
    // The result points into m_cards, which the next info message rebuilds, so callers must not
    // keep it.
    const auto found = std::ranges::find(m_cards, card, [](const T_Unearthly_CardData& one) { return one.info.card; });
    return found == m_cards.end() ? nullptr : &*found;
}

bool Player_Unearthly::CanUpgrade(const T_Unearthly_CardData& card) {
    // The needed copies stand in the row of the next level: if it asks for 20, then 19 copies
    // aren't enough. At the highest level there is no such row, and the answer is false.
    const T_UnearthlyCardLvl* next = StaticDB::GetUnearthlyCardLvl(card.card->Quality, u8(card.info.level + 1));
    return next && next->Num <= card.info.copies;
}

const UCBoxInfo* Player_Unearthly::GetBoxInfo(int slot) const {
    const auto found = std::ranges::find(m_boxes, slot, [](const UCBoxInfo& box) { return int(box.slot); });
    return found == m_boxes.end() ? nullptr : &*found;
}

u32 Player_Unearthly::GetBoxTime(int slot) const {
    const auto end = m_boxEnds.find(u16(slot));
    // An empty slot gives 0 just like a box that is ready; GetBoxInfo tells the two apart.
    return end == m_boxEnds.end() ? 0 : u32(TimeLeft(end->second));
}

void Player_Unearthly::Server_RespUnearthlyInfo(MSG_RESP_UNEARTHLY_VRELL_INFO* m) {
    // The old progress is kept for _chooseNext, which compares it with the new one to notice a
    // victory.
    const u32 before = std::exchange(m_progress, u32(m->progress));
    m_boxes.clear();
    m_boxEnds.clear();
    for (const UCBoxInfo box : m->boxes()) {
        m_boxes.push_back(box);
        // The server sends the seconds that remain. Storing the end instead lets GetBoxTime count
        // down without further messages.
        if (box.grade && box.seconds) m_boxEnds[box.slot] = ServerNow() + box.seconds;
    }
    // Cards that the table doesn't know are left out, so the card pointer of each entry is valid
    // and CanUpgrade can use it unchecked.
    m_cards.clear();
    for (const UCCardInfo card : m->cards())
        if (const T_UnearthlyCard* info = StaticDB::GetUnearthlyCardInfo(card.card)) m_cards.push_back({card, info});
    // Runs after the new progress is set, because IsCanAtkKind reads it, and before the notice, so
    // that listeners find the new selection.
    _chooseNext(before);
    NC::Notify(UnearthlyChanged);
    StepManager::m_pThis->checkStep(true);
}

void Player_Unearthly::Server_RespUnearthlyOpenBox(MSG_RESP_UNEARTHLY_VRELL_OPEN_BOX* m) {
    if (m->result) return NC::Notify(UnearthlyChanged);  // shows the box closed again
    UnearthlyOpenBoxFrame::m_pThis->ShowOpenBox(*m);
}

void Player_Unearthly::Server_RespUnearthlyUpgrade(MSG_RESP_UNEARTHLY_VRELL_Upgrade* m) {
    if (m->result) return NC::Notify(UnearthlyChanged);
    const UCCardInfo card = m->card;
    for (T_Unearthly_CardData& own : m_cards) {
        if (own.info.card != card.card) continue;
        // The screen is given the old and the new card, so this has to come before the old one is
        // overwritten.
        UnearthlyUpFrame::m_pThis->Show(own, card);
        own.info = card;
        break;
    }
    NC::Notify(UnearthlyChanged);
}

// ---- stages

bool Player_Unearthly::IsCanAtkKind(const T_UnearthlyKindInfo* kind) const {
    const Building* center = GetMainPlayer()->GetCityCenter();
    // A stage needs both a level of the city center and an earlier victory. Without a center the
    // level counts as 0.
    return kind && (center ? center->level : 0) >= kind->LimitType1 && m_progress >= kind->LimitType2;
}

bool Player_Unearthly::IsCanAtkChapter(u16 id) const {
    const T_UnearthlyChapterInfo* chapter = StaticDB::GetUnearthlyChapterInfo(id);
    // A chapter is open as soon as its first stage is; a chapter without stages stays closed.
    return chapter && !chapter->Kinds.empty() && IsCanAtkKind(&chapter->Kinds.front());
}

// After a victory that opens a stage: selects the opened stage.
void Player_Unearthly::_chooseNext(u32 before) {
    const std::vector<T_UnearthlyChapterInfo>& chapters = StaticDB::GetUnearthlyChapters();
    const T_UnearthlyKindInfo* won = StaticDB::GetUnearthlyKindInfo(u16(m_progress));
    // Progress that matches no stage leads to the very first stage, or to null if there is none.
    if (!won) {
        m_selKind = chapters.empty() || chapters.front().Kinds.empty() ? nullptr : &chapters.front().Kinds.front();
        return;
    }
    // If nothing was selected and the progress is 7, stage 7 is taken first. The loop then moves
    // on to a stage that requires 7, provided the city center's level is high enough; otherwise 7
    // stays selected.
    if (!m_selKind) m_selKind = won;
    // A message without new progress, for example after a change to the boxes, must not undo the
    // player's own selection.
    if (m_progress <= before) return;
    for (const T_UnearthlyChapterInfo& chapter : chapters)
        for (const T_UnearthlyKindInfo& kind : chapter.Kinds)
            if (kind.LimitType2 == won->KindId && IsCanAtkKind(&kind)) return void(m_selKind = &kind);
}

// ---- a battle

void Player_Unearthly::UnearthlyBattle(u32 kind, const std::vector<i32>& cards) {
    Player_Attack* attack = my<Player_Attack>();
    // Besides other attacks, this stops a second request while the first is unanswered, because
    // the mode set below lasts until the answer comes.
    if (attack->GetAttackMode() || GameLogic::m_pThis->GetState() != State_HomeCity) return;
    g_BattleType = Battle_Cards;
    RequestUnearthlyBattle(kind, cards);
    attack->SetAttackMode(Pending_Cards);
    my<Player>()->SetChoosePlayerEntrance(Entrance_None);
}

void Player_Unearthly::Server_RespUnearthlyBattle(MSG_RESP_UNEARTHLY_VRELL_BATTLE* m) {
    constexpr int TooFew = 165022, StillClosed = 34544;
    Player_Attack* attack = my<Player_Attack>();
    // Done first and also after a refusal; otherwise UnearthlyBattle would go on turning the
    // player away.
    attack->SetAttackMode(Pending_None);
    if (m->result)
        MsgInfoFrame::m_pThis->ShowMsg(m->result == m->TooFewCards
                                           ? FormatText(GetTextInfo(TooFew), {StaticDB::GetUnearthlyRules().CardLimit})
                                           : GetTextInfo(StillClosed));
    const T_UnearthlyKindInfo* kind = m->result ? nullptr : StaticDB::GetUnearthlyKindInfo(u16(m->kind));
    // Ends the method for a refusal, for a stage that the table doesn't know, and for an answer
    // that arrives while a card battle is already running.
    if (!kind || GameLogic::m_pThis->GetState() == State_CardBattle) return;
    // Forgets the last result. This must not happen earlier, because after a reconnection the same result comes again.
    attack->_prepareAttack(GetChoosePlayer());
    // The map belongs to the chapter, so its stages share one. The scene and the battle must be
    // given the same number.
    const int map = kind->Chapter->MapID;
    m_selKind = kind;
    UnearthlyBattleFrame::m_pThis->InitBattle(*m);
    GameAIManager::Instance()->setCurrHome(nullptr);
    SceneManager::GetInstance()->InitUnearthlyBattleScene(map);
    if (auto* lineUp = UnearthlyBattleSetFrame::m_pThis.Shown()) lineUp->Close(false);
    GameStateMgr::m_pThis->PushGameState(State_CardBattle);
    SweepBattleInterface::Instance()->SweepBattle(map, kind->KindId);
    SweepBattleInterface::Instance()->StartBattle(State_CardBattle);
}
