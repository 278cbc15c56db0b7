/*
 * Does the work that different kinds of battle share: the clock and random seed, the bonuses set
 * before the battle, the protectors' mana, and the moves of flying objects. The constructor gives
 * policy and operation the same region, and magic the battle itself. Setup methods pass their
 * values to operation and, where GetRecord returns one, to the record. In each frame moveObjects
 * hands on the time and frame number that NextFPS has advanced.
 */
#include "battle/IBaseProcessor.h"

#include "Classes/Logic/Battle/GameBattlePlayer.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "battle/FixedMath.h"
#include "battle/SceneBattleRecord.h"

IBaseProcessor::IBaseProcessor() {
    operation.SetCurrRegion(&region);
    policy.SetCurrRegion(&region);
    magic.SetOperationHandle(this);
}

void IBaseProcessor::EndBattle(bool) {
    magic.BattleCompleted();
    policy.BattleCompleted();
    operation.BattleCompleted();
    // The region ends last, as policy and operation were given pointers to it.
    region.BattleCompleted();
}

// ---- seed and clock

void IBaseProcessor::SetRandomSeed(u32 seed) {
    m_seed = seed;
    m_frame = 0;
    region.stage.randomize(seed);
}

void IBaseProcessor::NextRandomize() {
    // The seed follows from the first seed and the number of calls: from 1000, three calls lead to
    // 1099. One call more or fewer changes what is drawn later.
    m_seed += 33;
    region.stage.randomize(m_seed);
}

void IBaseProcessor::ClearBattleObject(u8 camp) {
    policy.ClearBattleVar(camp);
    NextRandomize();
}

void IBaseProcessor::NextFPS() {
    ++m_frame;
    // Frames of 33, 33 and 34 ms make 100 ms, so 30 frames are exactly one second without any
    // fractions.
    m_time += m_frame % 3 ? 33 : 34;
}

// Another order would give another battle.
void IBaseProcessor::moveObjects() {
    GameBattlePlayer::Instance()->ResetIndexGuid();
    GameBattlePlayer::Instance()->SetCurrFPS(m_frame);
    policy.ClearDeletedNode();
    magic.UpdateCurrTime(m_time);
    magic.UpdateMagic();
    region.Walk();
}

// ---- before the battle

void IBaseProcessor::InitRegionInfo(int map) {
    region.InitRegionInfo(u8(map));
    m_frame = 0;
}

void IBaseProcessor::SetAStarHandle() {
    if (const CBaseAreaInfo* area = region.stage.GetAreaInfo())
        walk.setMapHandler(region.GetObstacle(), area->width, area->height);
}

void IBaseProcessor::SetHolySpiritDataVec(const std::vector<HolyBattleData>& relics) {
    for (const HolyBattleData& relic : relics) {
        for (size_t i = 0; i < std::min<size_t>(relic.count, relic.spirits.size()); ++i)
            operation.SetHolySpiritBuffer(relic.owner, u16(relic.spirits[i].id), relic.spirits[i].value);
        // Attributes are taken from the first relic only, while spirits are taken from each one.
        if (&relic == &relics.front()) operation.SetHolySpiritAttribute(relic.owner, relic.attributes);
        if (SceneBattleRecord* record = GetRecord()) record->SetHolySpirit(*this, relic);
    }
}

void IBaseProcessor::SetHolyFoundry(i64 owner, u16 part, u16 id, i32 value, u8 kind) {
    if (SceneBattleRecord* record = GetRecord()) record->SetHolyFoundry(owner, part, id, value, kind);
    if (kind / 10 == 1) operation.SetHolyFoundrySkill(owner, part, id, value);
    // The tens digit of the kind picks the call, and here a last digit of 1 has the value divided:
    // kind 21 turns 250 into 2, kind 20 keeps 250. The record gets the undivided value.
    if (kind / 10 == 2) operation.SetHolyFoundry(owner, part, id, kind % 10 == 1 ? value / 100 : value);
}

void IBaseProcessor::SetGodDemonData(i64 owner, const DivinityBattleHeroData* data) {
    if (!data) return;
    operation.SetGodDemonData(owner, data);
    if (SceneBattleRecord* record = GetRecord()) record->R_GodDemonData(owner, *data);
}

// ---- heroes

CBaseSoldier* IBaseProcessor::PushDefenderHero(const Kq_Hero_Data& data, GameObject* gameObject) {
    NextRandomize();
    return region.PushDefenderHero(data, gameObject);
}

CBaseSoldier* IBaseProcessor::PushProtector(const Kq_Hero_Data& data, GameObject* gameObject, u8 camp) {
    CBaseSoldier* protector = region.PushProtector(data, gameObject, camp);
    if (protector && gameState) ProtectorInit(protector);
    return protector;
}

void IBaseProcessor::ProtectorInit(CBaseSoldier* protector) {
    const T_HeroInfo* info = StaticDB::GetHeroInfo(protector->baseId);
    if (!info) return;
    protector->magic = &magic;
    protector->SetMaxHP(operation.GetHeroHP(info, protector->level, 0));
    protector->targetClass = i8(-protector->type);
    protector->spell.gainScale = info->MP_gain;
    protector->SetCurrHP(protector->GetMaxHP());
    protector->lastAttackTime = 0;
    protector->mana += CBaseObject::FullMP;
    ActionPlayer::GetInstance()->UpdateProtectorDander(protector->owner, protector->mana);
    policy.AddBattleProtector(protector->camp, protector);
}

void IBaseProcessor::AddProtectorMP(CBaseObject* source, u16 amount) {
    if (!source || !protectorsEnabled || !amount || !source->owner) return;
    // The sums are cut to 16 bits, so values that cancel out, such as 100 and -100, count as 0 and
    // stop the gain.
    if (!u16(source->repress[0] + source->spell.GetAtkRepress())) return;
    if (!u16(source->repress[1] + source->spell.GetDfdRepress())) return;
    CBaseSoldier* protector = region.GetBaseProtector(source->owner);
    if (!protector) return;
    if (!protector->getMPFull()) {
        // The stock is the amount that gives 100 mana: with a stock of 200, an amount of 30 adds
        // 15, and 1 adds nothing.
        protector->mana += protector->stock ? u16(amount * 100 / protector->stock) : 0;
        ActionPlayer::GetInstance()->UpdateProtectorDander(protector->owner, protector->mana);
    }
    // A protector that was full already gets here too, so a cast that failed is tried again in the
    // next call.
    if (!protector->getMPFull()) return;
    protector->setPosition(source->getPosition());
    if (magic.ProtectorCastSkill(protector, source)) protector->spell.TriggerCountInc();
}

// ---- flying

Kq_Point_ IBaseProcessor::Flyer_To(CBaseObject* flyer, Kq_Point_ from, Kq_Point_ to, int range) {
    if (range <= 0) range = flyer->reach();
    const int dx = to.x - from.x, dy = to.y - from.y;
    const i64 distance = i64(dx) * dx + i64(dy) * dy;
    if (distance <= i64(range) * range) return SceneStage::NoCell;

    ActionPlayer* player = ActionPlayer::GetInstance();
    flyer->ClearPath();
    player->Stop(flyer->GetINode(), -1, -1);
    player->ClearPath(flyer->GetINode());
    // The check above leaves a distance of at least 1, so the root is not 0. From 0,0 to 30,40
    // with range 10 the root is 50; back gives 6 and 8, and the flyer heads for cell 24,32, which
    // is 10 from the target. Cutting off fractions keeps that cell within range.
    const i64 root = fixedmath::root(distance * fixedmath::One);
    const auto back = [&](int way) { return int(((i64(std::abs(way) * range) << 32) / root) >> 16); };
    const int x = to.x - (dx > 0 ? back(dx) : -back(dx)), y = to.y - (dy > 0 ? back(dy) : -back(dy));
    const Kq_Point_ place = region.stage.GetRandomPositionByCell(i16(x), i16(y));
    flyer->AddMovePoint(place.x, place.y);
    player->AddMovePoint(flyer->GetINode(), place.x, place.y, 0);
    return place;
}
