/*
 * Steers a tower battle in one of three modes. SetBattleMode must come first, then Tower, which
 * clears the leftovers and starts the battle. In Mode_Local and Mode_Online the battle is computed
 * here and actions take effect at once; online, record also collects them in m_request, AddFPS
 * counts the frames, and SendRequestOperation sends the batch. In Mode_Server, act only sends a
 * wish, and its effect comes when playServerFrame meets the action in the frames queued by
 * RespTowerBattle.
 */
#include "Classes/Logic/Towers/EndlessTowerInterface.h"

#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Hero/Player_Holy.h"
#include "Classes/Logic/Towers/TowerEvents.h"
#include "Classes/Net/Message.h"

using Request = MSG_REQUEST_TOWER_BATTLE;

// ---- a battle

void EndlessTowerInterface::SetBattleMode(const MSG_RESP_BATTLE_OPERATION* key) {
    // This ends whatever battle the processor has, so calling SetBattleMode after Tower would end
    // the new one.
    battle()->EndBattle(false);
    // The low four bits hold the mode and the high four the player's slot: 0x12 means mode 2 and
    // slot 1.
    m_mode = key->mode & 15;
    battle()->SetRandomSeed(key->seed);
    battle()->isLocal = !isServerDriven();
    battle()->ownSlot = key->mode >> 4;
}

static Kq_TowerHero_Data fighterOf(const MSG_RESP_GCS_BATTLE_DATA::Fighter& entry) {
    Kq_TowerHero_Data hero{};
    hero.baseId = entry.hero;
    hero.id = entry.objectId;
    // The first two values are kind and level, and the rest are talent levels, so talentLevels
    // needs room for all but two of them.
    hero.kind = u8(entry.values[0]);
    hero.level = u8(entry.values[1]);
    std::copy(entry.values.begin() + 2, entry.values.end(), hero.talentLevels.begin());
    hero.repress = entry.repress;
    return hero;
}

static void prepareJourney(EndlessTowerProcessor& battle, const MSG_RESP_GCS_BATTLE_DATA_EX& data) {
    KqEndlessInput input;
    input.seed = data.seed;
    input.wavesStarted = data.wavesStarted;
    input.runKind = data.runKind;
    input.lordLevel = data.lordLevel;
    input.lordExp = data.lordExp;
    input.awardBoxes = data.awardBoxes;
    input.lordRefreshes = data.lordRefreshes;
    input.refreshLevel = u8(data.refreshLevel);
    input.challengeUses = data.challengeUses;
    input.spellCharges = data.spellCharges;
    std::ranges::copy(data.challengeCDs, input.challengeCDs.begin());
    std::ranges::copy(data.spellCDs, input.spellCDs.begin());
    battle.SetJourneyInfo(input);
    for (size_t i = 0; i < data.runes.size(); ++i) battle.PushJourneyRune(u8(i + 1), u8(data.runes[i]));
    // The first 0 ends the list. A card is packed into 32 bits: 0x01020003 is pushed as 1, 3, 2,
    // that is the top byte, the low 16 bits, and the byte between them.
    for (u32 card : data.cards) {
        if (!card) break;
        battle.PushJourneyCard(u8(card >> 24), u16(card), u8(card >> 16));
    }
    for (u32 runes : data.heroRunes) battle.PushJourneyHeroRune(runes);
}

// Works only on the battle passed in and touches no state of the interface. StartBattle comes
// last, after all settings are made. Entries without a hero are skipped, and runes and legacies
// are numbered from 1, so index 0 sets number 1.
void EndlessTowerInterface::Prepare(EndlessTowerProcessor& battle, const MSG_RESP_GCS_BATTLE_DATA& data, int gateway,
                                    const MSG_RESP_GCS_BATTLE_DATA_EX* journey) {
    battle.SetLordItemRFH(data.lordRefreshes);
    battle.SetLordItemNum(data.lordItems);
    if (journey) prepareJourney(battle, *journey);
    battle.SetNobilityPower(0, 0);
    battle.SetGatewayID(gateway);
    for (const auto hero : data.heroes())
        if (hero.hero) battle.PushTowerHero(fighterOf(hero));
    for (size_t i = 0; i < data.runes.size(); ++i) battle.SetRuneLevel(u8(i + 1), data.runes[i]);
    for (size_t i = 0; i < data.legacies.size(); ++i) battle.SetGodLegacyLevel(u8(i + 1), data.legacies[i]);
    battle.StartBattle(State_NewTowerDefence);
}

void EndlessTowerInterface::Tower(const MSG_RESP_GCS_BATTLE_DATA& data, int gateway,
                                  const MSG_RESP_GCS_BATTLE_DATA_EX* journey) {
    Player_Holy::m_pThis->BattleHolyClear();  // relics count in no tower, and mustn't count in the next battle
    // Operations or server frames left from an earlier battle would otherwise be sent or played in
    // this one.
    m_request = {};
    m_serverFrames.clear();
    m_nextAction = 0;
    m_hasNewOperations = false;
    Prepare(*battle(), data, gateway, journey);
}

void EndlessTowerInterface::EndBattle() {
    if (battle()->IsEnd()) return;
    // The unfinished batch goes out before the battle ends. When the server drives, nothing is
    // sent and the battle isn't ended here.
    SendRequestOperation(true);
    if (isServerDriven()) return;
    battle()->CheckBattleEnd(true);
    battle()->EndBattle(false);
}

// ---- frames

void EndlessTowerInterface::RespTowerBattle(const MSG_RESP_TOWER_BATTLE* frames) {
    m_serverFrames.push_back(*frames);
    // In the queued copy this field counts the frames already played.
    m_serverFrames.back().frame = 0;
}

// A battle that lags behind the server runs faster.
void EndlessTowerInterface::Run() {
    if (!isServerDriven()) return battle()->Run();
    playServerFrame();
    // Checked after the first frame, so a second one runs only if at least two batches are still
    // waiting.
    if (m_serverFrames.size() >= 2) playServerFrame();
}

void EndlessTowerInterface::playServerFrame() {
    constexpr u8 LastOfFrame = 0x10;
    if (m_serverFrames.empty()) return;
    MSG_RESP_TOWER_BATTLE& frames = m_serverFrames.front();
    const int count = std::min<int>(frames.count, int(frames.actions.size()));
    // One bit per frame tells whether it has actions: 0b101 means frames 0 and 2. The actions of
    // the whole batch lie in one list, and the flag LastOfFrame shows where those of a frame end,
    // so m_nextAction must carry over from frame to frame.
    bool acts = frames.framesWithActions >> (frames.frame & 7) & 1;
    while (acts && m_nextAction < count) {
        const auto action = frames.actions[size_t(m_nextAction++)];
        apply(action);
        acts = !(action.flags & LastOfFrame);
    }
    battle()->Run();
    if (++frames.frame < frames.frameCount) return;
    // The reference into the queue is invalid from here on, and the next batch starts at its own
    // first action.
    m_serverFrames.pop_front();
    m_nextAction = 0;
}

void EndlessTowerInterface::apply(const MSG_RESP_TOWER_BATTLE::MSG_TOWER_ACTION& action) {
    const bool isOwn = action.slot == battle()->ownSlot;
    const u8 kind = action.flags & Operation::Kind;
    if (battle()->IsEnd()) return;
    // The partner's action matters only if the player's slot isn't 0; everything else from another
    // slot is ignored.
    if (kind == Operation::Partner && battle()->ownSlot && !isOwn) return battle()->monsters.TeamWork(action.second);
    if (!isOwn) return;
    if (kind == Operation::AwardBox) battle()->UpdateAwardBox();
    if (kind == Operation::LordCard) battle()->GetLordItem(action.first);
    if (kind == Operation::LordRefresh) battle()->RefreshLordItem();
    if (kind == Operation::Challenge) battle()->Challenge(0);
    NC::Notify(TowerCardTaken);
}

// ---- what the player does

void EndlessTowerInterface::record(u8 kind, u8 first, u8 second, u8 third) {
    // A batch is sent as soon as it is full, so the check of the room just guards the array.
    if (m_mode != Mode_Online || m_request.count >= Request::Room) return;
    m_request.operations[m_request.count++] = {third, first, second, kind};
    m_hasNewOperations = true;
    // A spell is sent at once, while other operations wait until the batch is due.
    SendRequestOperation(kind == Operation::Spell);
}

// True means that the wish was sent, not that it was granted.
bool EndlessTowerInterface::act(u8 kind, u8 first) {
    send(MSG_REQUEST_TOWER_ACTION{.kind = kind, .first = first}, unanswered);
    return true;
}

bool EndlessTowerInterface::GetAwardBox() {
    if (isServerDriven()) return act(Operation::AwardBox, 0);
    if (!battle()->GetAwardBox()) return false;
    battle()->UpdateAwardBox();
    record(Operation::AwardBox);
    return true;
}

bool EndlessTowerInterface::GetLordItem(int index) {
    if (isServerDriven()) return act(Operation::LordCard, u8(index));
    // Read before the card is taken, so that the record holds the count at the moment of the
    // choice.
    const auto refreshes = u8(battle()->GetRefreshCount());
    if (!battle()->GetLordItem(index)) return false;
    record(Operation::LordCard, u8(index), refreshes);
    NC::Notify(TowerCardTaken);
    return true;
}

bool EndlessTowerInterface::RefreshLordItem() {
    // A refresh computed here isn't recorded by itself; the next card taken carries the count of
    // refreshes.
    return isServerDriven() ? act(Operation::LordRefresh, 0) : battle()->RefreshLordItem();
}

bool EndlessTowerInterface::Challenge(u8 index) {
    if (isServerDriven()) return act(Operation::Challenge, 0);
    if (!battle()->Challenge(index)) return false;
    record(Operation::Challenge, index);
    return true;
}

bool EndlessTowerInterface::CastMagicFromPlayer(INode* node, u8 slot) {
    // CastMagic reports no result here, so whether the slot has a spell is checked beforehand.
    if (!battle()->GetPlayerMagic(slot)) return false;
    battle()->CastMagic(node, slot);
    record(Operation::Spell, slot);
    return true;
}

bool EndlessTowerInterface::RequestWearRune(u8 hero, u8 rune, u8 slot) {
    if (!battle()->RequestWearRune(hero, rune, slot)) return false;
    record(Operation::Rune, hero, rune, slot);
    return true;
}

// ---- the batch of operations

void EndlessTowerInterface::AddFPS() {
    if (m_mode != Mode_Online) return;
    if (std::exchange(m_hasNewOperations, false) && m_request.count) {
        // One bit for each frame, 32 to a word: frame 70 is bit 6 of word 2. The frame is counted
        // only afterwards, so that the bit belongs to the current one.
        m_request.framesWithOperations[m_request.frameCount / 32 % 4] |= 1u << m_request.frameCount % 32;
        m_request.operations[m_request.count - 1u].flags |= Operation::LastOfFrame;
    }
    ++m_request.frameCount;
}

// The server draws the same random numbers, and compares their sum.
void EndlessTowerInterface::SendFPS() {
    if (m_mode != Mode_Online || !m_request.frameCount) return;
    // Must precede the sending, which clears the request. The sum is kept to 16 bits.
    m_request.randomSum = u16(m_request.randomSum + battle()->GetRandCheck(0));
    SendRequestOperation(m_request.frameCount >= Request::MostFrames);
}

void EndlessTowerInterface::SendRequestOperation(bool force) {
    // With force, anything collected is sent; without it, only a batch that is full in frames or
    // operations.
    const bool isDue = force ? m_request.frameCount || m_request.count
                             : m_request.frameCount >= Request::MostFrames || m_request.count == Request::Room;
    if (m_mode != Mode_Online || !isDue) return;
    m_hasNewOperations = false;
    // The size covers just the operations in use, not the whole array.
    m_request.head = {u16(32 + sizeof(Operation) * m_request.count), 4610};
    m_request.sequence = nextSequence();
    sendMessage(m_request.head, Way::Queued, SequenceAt, unanswered);
    m_request = {};
}
