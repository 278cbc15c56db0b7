// What the player does in a battle, and how the server learns of it.
#include "Classes/DBC/StaticDB_Nobility.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/SceneBattleInterface.h"
#include "Classes/Logic/Battle/VideoFileManager.h"
#include "Classes/Logic/City/Soldier.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Net/Message.h"
#include "battle/BattleMode.h"
#include "battle/BattleShow.h"
#include "map/INode.h"

using Request = REQUEST_BATTLE_OPERATION;

union MSG_REQUEST_BATTLEINFO {
    RECORD(56, 4605);
    AT(8, BattleClientInfo info);
};

// Looked up anew at each call, so the rules follow the game state when it changes.
static const BattleRules& rules() { return BattleMode::Of(GameLogic::m_pThis->GetState()); }
// Positions become whole 16-bit numbers here, the form in which operations carry them.
static Kq_Point_ placeOf(const INode* node) { return {i16(node->getPositionX()), i16(node->getPositionY())}; }

// ---- the server

void SceneBattleInterface::SetBattleMode(const MSG_RESP_BATTLE_OPERATION* m) {
    // Only mode 1 turns on the batch of operations: record, AddFPS and SendRequestOperation do
    // nothing without it. The seed goes to the battle and to its record alike, so that a replay
    // can draw the same numbers.
    m_isOnline = m->mode == 1;
    battle()->SetRandomSeed(m->seed);
    battle()->record.R_SetRandomSeed(m->seed);
}

void SceneBattleInterface::SetBattleBaseHero(MSG_RESP_BATTLEBASEHERO* m) {
    // The new list replaces the old one. Where mayPlace checks heroes, an empty list means that
    // none can be placed.
    m_baseHeroes.clear();
    for (u16 hero : m->heroes()) m_baseHeroes.insert(hero);
}

void SceneBattleInterface::RespUpLoad(const MSG_RESP_BATTLE_UPLOAD* m) {
    enum { StartRecording = 1, StopRecording = 2 };
    SceneBattleRecord& record = battle()->record;
    // These two commands only switch recording on or off. Any other command saves the record, ends
    // it and uploads the file.
    if (m->command == StartRecording || m->command == StopRecording)
        return record.SetWriteable(m->command == StartRecording);
    // The file has to be saved before End closes the record. An empty name means there is nothing
    // to upload.
    const std::string file = record.SaveFile(1, serverTime());
    record.End();
    if (!file.empty()) VideoFileManager::m_pThis->RequestUpload(file);
}

i32 SceneBattleInterface::serverTime() const { return i32(my<Player>()->GetServerTime()); }

void SceneBattleInterface::SendRequestBaseInfo() {
    if (battle()->record.IsWriteable())
        send(MSG_REQUEST_BATTLEINFO{.info = battle()->record.R_Client_SendInfo(serverTime())}, unanswered);
}

// ---- the batch of operations

// Battles with a processor of their own are reported less often, and draw from another range. The arena's sends the
// heroes' roads in place of kinds.
static bool isUsual(const SceneBattleProcessor* battle) { return battle == SceneBattleProcessor::Instance(); }

void SceneBattleInterface::record(E_BattleOperation kind, u16 id, Kq_Point_ at, u8 site) {
    // The check keeps the index inside the list. A batch that becomes full is sent and emptied by
    // the call at the end of this method, so the next operation finds room again.
    if (!m_isOnline || m_request.count >= Request::Room) return;
    m_request.operations.list[m_request.count++] = {id, at.x, at.y, kind, site};
    const bool isWave =
        isUsual(battle()) && (kind == Operation_Legion || kind == Operation_HeroWave || kind == Operation_SoldierWave);
    // In a usual battle the three kinds of wave are sent but not counted, so a frame with nothing
    // but waves gets no bit in AddFPS. In the other battles they count like the rest.
    if (!isWave) ++m_operationsInFrame;
    SendRequestOperation(false);
}

void SceneBattleInterface::AddFPS() {
    if (!m_isOnline) return;
    if (m_operationsInFrame) {
        // One bit for each frame of the batch, in four words of 32. Frame 37, for example, sets
        // bit 5 of word 1.
        m_request.framesWithOperations[m_request.frameCount / 32 % 4] |= 1u << m_request.frameCount % 32;
        // Marks where the frame's operations stop, so that the list can be split by frames again.
        if (m_request.count) m_request.operations.list[m_request.count - 1].flags |= Request::Operation::LastOfFrame;
        m_operationsInFrame = 0;
    }
    // Counted after the bit is set, so the first frame of a batch is number 0.
    ++m_request.frameCount;
}

// The server draws the same random numbers, and compares their sum.
void SceneBattleInterface::SendFPS() {
    constexpr int MostFrames = 120;
    if (!m_request.frameCount) return;
    // The sum is kept in 16 bits and wraps: 65000 plus 600 gives 64.
    m_request.randomSum = u16(m_request.randomSum + battle()->GetRandCheck(isUsual(battle()) ? 1000 : 0));
    SendRequestOperation(m_request.frameCount == MostFrames);
}

void SceneBattleInterface::SendRequestOperation(bool force) {
    // A usual battle sends after 60 frames and the others after 120, unless the list of operations
    // fills up first.
    const int fullBatch = isUsual(battle()) ? 60 : 120;  // frames
    if (!m_isOnline) return;
    const u16 frame = battle()->GetCurrFPS();
    // The record gets the frame at each online call, even if no batch is due.
    battle()->record.R_PushClientFPS(i16(frame));
    // A forced call sends whatever has gathered, but never a batch with neither frames nor
    // operations.
    const bool isDue = force ? m_request.frameCount || m_request.count
                             : m_request.frameCount >= fullBatch || m_request.count == Request::Room;
    if (!isDue) return;
    // The operations counted so far leave with this batch. Left standing, the count would make
    // AddFPS mark a frame in the next batch, which doesn't hold them.
    m_operationsInFrame = 0;
    battle()->record.R_PushFpsRand(frame, m_request.randomSum);
    // Only the filled part of the list is sent: the length is 32 bytes plus the operations in use.
    m_request.head = {u16(32 + sizeof(Request::Operation) * m_request.count), 4603};
    m_request.sequence = nextSequence();
    sendMessage(m_request.head, Way::Queued, SequenceAt, unanswered);
    // Clears counts, frame bits and random sum together, so it must come after the record and the
    // message have taken them.
    m_request = {};
}

// ---- heroes and soldiers

bool SceneBattleInterface::mayPlace(const Hero* hero) const {
    // Lessons and modes that don't check heroes let any hero through; otherwise it must be in the
    // list from SetBattleBaseHero.
    const bool isChecked = rules().checksHeroes && !Player_Battle::IsLesson();
    return !isChecked || m_baseHeroes.contains(hero->id);
}

void SceneBattleInterface::AddAttackerHero(INode* node, Hero* hero) {
    if (!hero || !node || !mayPlace(hero)) return;
    Kq_Hero_Data data = heroData(hero, 0);
    // Changed before PushKqHero, so that the object is built from the altered value.
    if (const auto repress = rules().repress) data.protectorValue = repress(data.protectorValue);
    const Kq_Point_ at = placeOf(node);
    CBaseSoldier* object = battle()->PushKqHero(data, hero, u16(at.x), u16(at.y));
    // Without an object nothing is recorded, so the server doesn't hear of a hero that never
    // entered the battle.
    if (!object) return;
    object->setPosition(at);
    addModeBonus(hero, object);
    battle()->PlayerHeroInit(object);
    if (object->target) show::screen()->TargetTo(node);
    if (CBaseSoldier* pet = pushPet(hero, object, Camp_Attacker)) pet->setPosition(at);
    // Reports where the object stands after its set-up, not the node's place.
    record(Operation_Hero, u16(hero->id), object->getPosition());
}

void SceneBattleInterface::addModeBonus(Hero* hero, const CBaseSoldier* object) {
    const auto nobility = [](int kind) {
        return StaticDB::GetNobilityLvPer(GetMainPlayer()->GetNobilityLvId(), E_Nobility_LvPerType(kind));
    };
    const auto raise = [&](int percent, std::initializer_list<E_AddtionalAttribute> attributes) {
        // Bonuses are in ten-thousandths of the whole: 5 percent gives 10500. Zero or less adds
        // nothing.
        if (percent > 0)
            for (E_AddtionalAttribute attribute : attributes) addBonus(object, attribute, 10000 + 100 * percent);
    };
    const BattleRules& mode = rules();
    if (mode.nobilityAttack) raise(nobility(mode.nobilityAttack), {Set_Attack});
    if (mode.nobilityHp) raise(nobility(mode.nobilityHp), {Set_HP, Set_MaxHP});
    // Here the figure is the whole percentage and isn't added to 10000: 120 gives 12000. A
    // negative one, or a mode without heroUp, changes nothing.
    if (const int up = mode.heroUp ? mode.heroUp(hero) : -1; up >= 0)
        for (E_AddtionalAttribute attribute : {Set_HP, Set_MaxHP, Set_Attack}) addBonus(object, attribute, 100 * up);
}

void SceneBattleInterface::AddAttackerSoldier(INode* node, Soldier* soldier) {
    if (!node || !soldier) return;
    const u8 level = my<Player_Battle>()->GetBattleSoldierLevel(soldier->baseId);
    CBaseSoldier* object = battle()->PushSoldier(0, i16(soldier->baseId), level, soldier);
    if (!object) return;
    object->setPosition(placeOf(node));
    battle()->AddAttackerSoldier(object);
    if (object->target) show::screen()->TargetTo(node);
    record(Operation_Soldier, soldier->baseId, object->getPosition());
}

// ---- spells and energy balls

void SceneBattleInterface::CastMagicFromPlayer(INode* node, u16 spell) {
    if (!node) return;
    // The same rounded point serves the cast and the report, so both name one place.
    const Kq_Point_ at = placeOf(node);
    battle()->PlayerOperationInit();
    battle()->magic.CastMagicFromPlayer(node, spell, &at, battle()->usersCamp(), 1);
    record(Operation_Magic, spell, at);
}

void SceneBattleInterface::StopMagicFromPlayer(INode* node, u16 spell) {
    battle()->magic.StopMagicFromPlayer(node, spell);
}

// The player can steer some spells.
void SceneBattleInterface::CheckMagicTouch() {
    SceneMagicManager& magic = battle()->magic;
    for (u8 slot = 0; slot < SceneMagicManager::SlotCount; ++slot) {
        const CBaseSoldier* spell = magic.GetMagic(slot);
        const INode* node = spell && spell->camp == battle()->usersCamp() ? spell->GetINode() : nullptr;
        // Skips empty slots, spells of the other camp and those whose node hasn't moved since the
        // last look.
        if (!node || placeOf(node) == magic.GetMagicPosition(slot)) continue;
        const Kq_Point_ at = placeOf(node);
        // Storing the new place makes the next check find no difference, so each move is reported
        // once. The operation carries the slot as its id, not the spell.
        magic.SetMagicPostion(slot, u16(at.x), u16(at.y));
        battle()->record.R_SetMagicPosition(slot, u16(at.x), u16(at.y), *battle());
        record(Operation_MoveMagic, slot, at);
    }
}

bool SceneBattleInterface::CollectEnergyBall(u16 ball) {
    // Only a ball that was really collected is reported.
    if (!battle()->energyBalls.CollectEnergyBall(ball)) return false;
    record(Operation_EnergyBall, ball);
    return true;
}
