// The ring of four stages: a tap brings a stage to the front, where it lights up.
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/Net/Awaited.h"
#include "Classes/UI/Coop/TeamStagesFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Control.h"

constexpr const char* Ring = "#DungeonGroupListCanvas";
constexpr int RingEffect = 67;
enum { Slot_Ring, Slot_Stage };  // of effects on the control; each stage has a slot

static UIEffectPlayer* effects() { return UIEffectPlayer::GetInstance(); }

// The ring counts the time, because an effect may end with it. Some effects take none.
static void whenItHasCome(D_Control& ring, int effect, std::function<void()> go) {
    constexpr int Seconds = 7;  // place among an effect's numbers
    const float seconds = effects()->getParamData(effect, Seconds);
    if (seconds <= 0) return go();
    ring.runAction(engine::act::sequence({engine::act::delay(seconds), engine::act::call(go)}));
}

void TeamStagesFrame::_playRing() {
    // Numbers of the land and its dwellers, by the place on the ring, counted from the front against the clock.
    constexpr std::array Lands{3, 1, 0, 2}, Dwellers{7, 5, 4, 6};
    _stopRing();
    if (!m_group) return;
    m_ring = _playUIEffect(RingEffect, Ring, Slot_Ring);
    for (size_t place = 0; place < Lands.size(); ++place) {
        const T_TeamStage& stage = m_group->stages[(m_selected + place) % Lands.size()];
        effects()->ChangeTexture(m_ring, Lands[place], stage.MapEffecId, -1);
        effects()->ChangeTexture(m_ring, Dwellers[place], stage.MonsterEffectId2, -1);
    }
    m_isTurning = true;
    whenItHasCome(*Get(Ring), m_ring, [this] { _playStage(); });
}

void TeamStagesFrame::_stopRing() {
    if (GetRoot()) {
        Get(Ring)->stopAllActions();
        _stopUIEffect(Ring, 1);
    }
    m_ring = -1;
    m_lights.fill(-1);
    m_isTurning = false;
    m_place = 0;
}

// The ring rests until the light is there.
void TeamStagesFrame::_playStage() {
    enum { Comes = 0 };  // a status of the light
    const T_TeamStage* stage = _stage();
    int& light = m_lights[m_selected];
    if (engine::Node* before = effects()->getChild(light)) {
        before->setVisible(true);
        effects()->ChageEffectStatus(light, Comes);
    } else {
        light = _playUIEffect(stage->EffectId, Ring, Slot_Stage + int(m_selected));
        effects()->ChangeTexture(light, stage->ShadeIndex, stage->MonsterEffectId, -1);
        effects()->ChangeTexture(light, stage->ShadeIndex2, stage->MonsterEffectId2, -1);
    }
    whenItHasCome(*Get(Ring), light, [this] { m_isTurning = false; });
}

// The light of the stage in front goes out before the ring turns.
void TeamStagesFrame::_clickPlace(int place) {
    enum { Leaves = 1 };
    constexpr float Longest = 3;  // a light without an end mustn't hold up the ring
    if (m_isQueued || m_isTurning || !m_group || Awaited::IsBy(this)) return;
    m_isTurning = true;
    m_place = place;
    Visible(Bottom, false);
    const int light = m_lights[m_selected];
    if (!effects()->getChild(light)) return void(_turn(nullptr));
    D_Control* ring = Get(Ring);
    ring->stopAllActions();
    ring->runAction(
        engine::act::sequence({engine::act::delay(Longest), engine::act::call([this] { _turn(nullptr); })}));
    effects()->ChageEffectStatus(light, Leaves, {this, &TeamStagesFrame::_turn});
}

bool TeamStagesFrame::_turn(INode*) {
    const size_t place = size_t(std::exchange(m_place, 0));
    if (!place) return true;
    if (engine::Node* light = effects()->getChild(m_lights[m_selected])) light->setVisible(false);
    m_selected = (m_selected + place) % m_seats.size();
    _refreshStage();

    constexpr float Flatness = 44;
    struct Way {
        float degrees, seconds;
    };
    constexpr std::array<Way, 4> Ways{{{0, 0}, {-90, 0.5f}, {-180, 1}, {90, 0.5f}}};
    const Way way = Ways[place];
    if (!effects()->RotateEffect(m_ring, way.degrees, way.seconds, {this, &TeamStagesFrame::_turned}, Flatness))
        _turned(m_ring);
    return true;
}

void TeamStagesFrame::_turned(int) { _playStage(); }
