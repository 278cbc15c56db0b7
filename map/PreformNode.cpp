/*
 * Plays a timed list of records, each of which places a piece of the texture or the whole batch
 * and may start an effect on it. _Play looks up the group and picture for a status and schedules
 * update, which works through the records with m_next as its position. After the last record the
 * node stops itself and tells its listeners.
 */
#include "map/PreformNode.h"

#include "Classes/Logic/scene/ActionPlayer.h"
#include "map/EffectPlayer2.h"

// update copies raw bytes into this struct, so the order and sizes of its fields must match the
// stored data.
struct PreformNode::Record {
    enum E_Kind : i16 { Kind_Piece = 1, Kind_All = 2 };
    float time;  // below 0: this piece never starts
    i16 kind, piece;
    i32 effect;
    i16 x, y;
    float scaleX, scaleY;
    i16 rotationX, rotationY;
    i32 z;
};

float PreformNode::MoveTo(float, float x, float y) {
    Play(ActionPlayer::GetDir(getPositionX(), getPositionY(), x, y));
    return 0;
}

void PreformNode::_Play(int status, float, bool, float) {
    constexpr int Picture = -1;
    // Asking for the status that is already playing doesn't restart it.
    if (status == statusId) return;
    stop();
    m_group = nodeInfo ? nodeInfo->kind<PreformGroup>(status) : nullptr;
    m_picture = nodeInfo ? nodeInfo->kind<PreformInfo>(Picture) : nullptr;
    m_batch = m_group && m_picture ? engine::SpriteBatch::create(m_picture->name) : nullptr;
    if (!m_batch) return;
    addChild(m_batch);
    statusId = status;
    scheduleUpdate();
    // Records due at time 0 show at once instead of one frame later.
    update(0);
}

void PreformNode::stop() {
    statusId = -1;
    m_elapsed = 0;
    m_next = 0;
    unscheduleUpdate();
    if (!m_batch) return;
    EffectPlayer2* effects = EffectPlayer2::GetInstance();
    // Effects are stopped while the batch and its pieces still exist, before removeAllChildren.
    effects->Stop(m_batch);
    for (engine::Node* piece : m_batch->getChildren()) effects->Stop(piece);
    removeAllChildren();
    m_batch = nullptr;
}

void PreformNode::PlayNode(engine::Node* node, const Record& r) {
    node->setPosition(r.x, r.y);
    node->setScaleX(r.scaleX);
    node->setScaleY(r.scaleY);
    node->setRotationX(r.rotationX);
    node->setRotationY(r.rotationY);
    if (r.effect > 0) EffectPlayer2::GetInstance()->Play(node, r.effect, 0);
}

void PreformNode::PlayData(const Record& r) {
    if (r.kind == Record::Kind_All) return PlayNode(m_batch, r);
    if (r.kind != Record::Kind_Piece || r.piece < 0 || size_t(r.piece) >= m_picture->pieces.size()) return;
    const PreformInfo::Piece& p = m_picture->pieces[r.piece];
    engine::Sprite* piece =
        engine::Sprite::create(m_batch->getTexture(), {float(p.x), float(p.y), float(p.width), float(p.height)});
    m_batch->addChild(piece, r.z);
    PlayNode(piece, r);
}

void PreformNode::update(float dt) {
    static_assert(sizeof(Record) == sizeof(PreformNode_Data));
    m_elapsed += dt;
    const auto& records = m_group->records;
    for (; m_next < records.size(); ++m_next) {
        Record record;
        std::memcpy(&record, records[m_next].bytes.data(), sizeof record);
        // The first record that isn't due ends the pass, so records must be sorted by time. A
        // negative time also holds back everything after it.
        if (record.time < 0 || record.time > m_elapsed) return;
        PlayData(record);
    }
    const engine::Busy keep(this);
    // Stopping comes before telling, or it would end a play that a listener has just started.
    stop();
    _tellPlayStop();
    _tellMoveEnd();
}
