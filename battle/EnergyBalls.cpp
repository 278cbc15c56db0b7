/*
 * Runs a vortex that opens where a boss falls, and the balls that drift into it, and turns both
 * into strength for the two camps. EvilPrimatesDead opens it and sets m_end, which is 0 while
 * there is none; DealEnergyBall then moves balls, adds new ones and closes the vortex in time. A
 * ball is colourless until it touches the inner rectangle. From then on it counts for the
 * defenders if the vortex swallows it, or for the attackers if CollectEnergyBall takes it first.
 * The counts give the percentage that EvilPrimatesEnergy puts on attack and hit points. Reset has
 * to come first, as it brings the scene's table.
 */
#include "battle/EnergyBalls.h"

#include "battle/BattleShow.h"
#include "battle/SceneBattleProcessor.h"
#include "battle/SceneBattleTemplate.h"

using fixedmath::One;

static constexpr u8 LastBossClass = 9;  // summoned heroes aren't bosses
static constexpr int Weakest = -99;     // percent

// A null info keeps everything idle: EvilPrimatesDead returns at once, so m_end stays 0.
void EnergyBalls::Reset(const T_SceneTemplate* info) {
    m_info = info;
    m_end = m_nextVortex = m_nextBall = 0;
    m_spawned = m_lastBall = 0;
    m_strength = {};
    m_counts = {};
    m_deaths = m_revivals = 0;
    m_center = m_collectPoint = {};
    m_collected.clear();
    m_balls.clear();
}

// ---- bosses fall and revive

void EnergyBalls::EvilPrimatesDead(CBaseObject* object) {
    constexpr int Whole = 100;  // percent of its hit points
    if (!m_info || !object->IsHero() || object->bossClass > LastBossClass) return;
    const u32 now = m_battle.GetBattleMSecTime();
    // DestroyVortex finds the defenders that it has to revive by this value.
    object->spell.revivalPercent = Whole;
    object->lastAttackTime = now;
    // Until m_nextVortex has passed, a further fall opens no vortex and the boss is queued for
    // revival at once.
    if (m_nextVortex < now) {
        // A duration of 200 adds 20 to the battle time and ends the vortex 20000 milliseconds from
        // now.
        m_battle.AddBattleTime(m_info->duration / 10);
        m_end = object->lastMoveTime = now + m_info->duration * 100;
        m_nextBall = now;
        m_nextVortex = now + m_info->period * 100;
        m_collected.push_back({});
        m_center = object->getPosition();
        m_battle.listener->CreateVortex(m_center.x, m_center.y);
        const ObjectList& attackers = m_battle.GetAttackHeroList();
        // Where the first attacker stands now is where all balls gathered from this vortex are
        // sent.
        if (!attackers.empty()) m_collectPoint = attackers.front()->getPosition();
    } else {
        m_battle.magic.PushRevivalNode(object);
    }
    ++m_deaths;
}

void EnergyBalls::EvilPrimatesRevival() {
    ++m_revivals;
    m_battle.listener->UpdateEnergy(energy(Camp_Defender), Camp_Defender);
    for (CBaseObject* hero : m_battle.region.GetHeroList())
        if (!hero->GetIsDead()) EvilPrimatesEnergy(hero);
}

int EnergyBalls::energy(u8 camp) const {
    const Counts& counts = m_counts[camp];
    const int balls = m_info->BlueBall[camp] * counts.blue + m_info->RedBall[camp] * counts.red;
    // Only defenders gain by revivals: with Base 20 and Grow 10, three of them give 20 + 10 * 2 =
    // 40 on top of the balls.
    const bool hasRisen = camp == Camp_Defender && m_revivals;
    return balls + (hasRisen ? m_info->Base + m_info->Grow * (m_revivals - 1) : 0);
}

// The balls strengthen only the first hero of each camp.
void EnergyBalls::EvilPrimatesEnergy(CBaseObject* hero) {
    if (!m_info || !hero->IsHero() || hero->bossClass > LastBossClass) return;
    i16& strength = m_strength[hero->camp];
    // At -100 the next change would divide by zero when it undoes this one.
    const int percent = std::max(energy(hero->camp), Weakest);
    if (percent == strength) return;
    const int before = std::exchange(strength, i16(percent));
    // Undoes the percentage in force before applying the new one, so changes don't pile up: from
    // 20 to 50 percent, an attack of 240 goes back to 200 and then to 300.
    const auto change = [&](i64 value) {
        const i64 plain = before ? value * 100 / (before + 100) : value;
        return i32(std::min<i64>(plain * (percent + 100) / 100, INT32_MAX));
    };
    hero->attack = change(hero->attack);
    const i32 oldMax = hero->GetMaxHP();
    hero->SetMaxHP(change(oldMax));
    show::screen()->InitHp_Dander(hero->GetINode(), hero->GetMaxHP(), hero->mana, hero->camp, 0, -1);
    // Attackers keep their share of hit points, so 300 of 600 becomes 450 of 900. For defenders
    // only the maximum changes here.
    if (hero->camp != Camp_Attacker) return;
    hero->SetCurrHP(oldMax ? i32(i64(hero->GetMaxHP()) * hero->GetCurrHP() / oldMax) : 0);
    show::screen()->SetCurHp(hero->GetINode(), hero->GetCurrHP());
}

// ---- balls

void EnergyBalls::DealEnergyBall() {
    if (!m_end) return;
    const u32 now = m_battle.GetBattleMSecTime();
    if (m_end <= now) return DestroyVortex();
    EnergyBallRun();
    // m_spawned isn't lowered when balls disappear, so BallMax limits all balls of one vortex and
    // not those present at a time.
    if (m_nextBall > now || m_spawned >= m_info->BallMax) return;
    m_nextBall = now + m_info->BallInterval;
    // With a BallNumber of 5 and 3 left under BallMax, 1 to 3 balls appear.
    int count = std::min<int>(m_info->BallNumber, m_info->BallMax - m_spawned);
    if (count > 1) count = m_battle.region.stage.randGet(count) + 1;
    while (count-- > 0) spawn();
}

// Balls appear around the inner rectangle.
void EnergyBalls::spawn() {
    SceneStage& stage = m_battle.region.stage;
    ++m_spawned;
    const int side = stage.randGet(4);
    const int groundX = m_info->groundX, groundY = m_info->groundY, innerX = m_info->innerX, innerY = m_info->innerY;
    const int x = m_center.x, y = m_center.y;
    const auto below = [](int value, int less) { return std::max(value - less, 0); };
    // Starts from the whole ground; the side drawn then cuts it down to a strip outside the inner
    // rectangle. With y 500, groundY 300 and innerY 100, side 0 leaves 200 to 400.
    int left = below(x, groundX), right = x + groundX, top = below(y, groundY), bottom = y + groundY;
    if (side == 0) bottom = below(y, innerY);
    if (side == 1) top = y + innerY;
    if (side == 2) right = below(x, innerX);
    if (side == 3) left = x + innerX;
    const int ballX = left + stage.randGet(right - left), ballY = top + stage.randGet(bottom - top);
    m_battle.listener->CreateEnergyBall(++m_lastBall, m_info->BallMoveSpeed, u16(ballX), u16(ballY));
    m_balls[m_lastBall] = {ballX * One, ballY * One, u16(m_info->BallMoveSpeed * 100 / 30)};
}

void EnergyBalls::EnergyBallRun() {
    for (auto& ball : m_balls) drift(ball.second);
    // Swallowed balls are erased after the loop, because erasing one inside would break the
    // iteration.
    std::vector<int> swallowed;
    for (auto& [id, ball] : m_balls) {
        // A ball coloured in this step can be swallowed in the next one at the earliest.
        if (ball.color) {
            if (isInVortex(ball)) swallowed.push_back(id);
        } else if (isInInner(ball)) {
            ball.color = m_battle.region.stage.randGet(100) < m_info->BlueProbability ? Ball_Blue : Ball_Red;
            if (!m_collected.empty()) ++m_collected.back().colored.of(ball.color);
            m_battle.listener->ChangeBallColor(u16(id), ball.color);
        }
    }
    for (int id : swallowed) {
        const E_BallColor color = m_balls[id].color;
        ++m_counts[Camp_Defender].of(color);
        m_battle.listener->DestroyEnergyBall(u16(id), 0, 0, color, 0);
        m_balls.erase(id);
    }
    if (!swallowed.empty()) m_battle.listener->UpdateEnergy(energy(Camp_Defender), Camp_Defender);
}

void EnergyBalls::drift(T_EvilPrimatesBall& ball) const {
    const i64 toX = m_center.x * One, toY = m_center.y * One, dx = toX - ball.x, dy = toY - ball.y;
    const i64 square = ((dy * dy + One / 2) >> 16) + ((dx * dx + One / 2) >> 16);
    // Positions have 16 fractional bits and speed is in hundredths per step. A BallMoveSpeed of 60
    // was stored as 200, which gives a step of 131072, or 2 units.
    const i64 distance = fixedmath::root(square), step = ball.speed * 16384u / 25;
    // Stopping exactly at the centre also keeps a distance of 0 out of the divisions below.
    if (distance <= step) {
        ball.x = toX;
        ball.y = toY;
        return;
    }
    ball.x += fixedmath::rounded(step * dx) * One / distance;
    ball.y += fixedmath::rounded(step * dy) * One / distance;
}

// True if the whole ball is inside the ellipse.
bool EnergyBalls::isInVortex(const T_EvilPrimatesBall& ball) const {
    const auto part = [&](i64 at, int middle, u32 radius) -> u32 {
        const int offset = int(at >> 16) - middle, inner = offset - (offset >= 0 ? m_info->BallR : -m_info->BallR);
        // The share of one axis in the ellipse's equation, in percent: 20 at a radius of 50 gives
        // 400 * 100 / 2500 = 16. Both shares together may reach 100. A radius of 0 puts no limit
        // on its axis.
        return radius ? u32(inner * inner) * 100 / (radius * radius) : 0;
    };
    return part(ball.x, m_center.x, m_info->radiusX) + part(ball.y, m_center.y, m_info->radiusY) <= 100;
}

// True if the ball touches the rectangle.
bool EnergyBalls::isInInner(const T_EvilPrimatesBall& ball) const {
    const auto touches = [&](i64 at, int middle, int half) {
        const int place = int(at >> 16);
        return place - m_info->BallR <= middle + half && place + m_info->BallR >= std::max(middle - half, 0);
    };
    return touches(ball.x, m_center.x, m_info->innerX) && touches(ball.y, m_center.y, m_info->innerY);
}

bool EnergyBalls::CollectEnergyBall(int id) {
    const auto found = m_balls.find(id);
    // A ball that is already gone or still colourless is refused, so none is counted twice.
    if (found == m_balls.end() || !found->second.color) return false;
    const E_BallColor color = found->second.color;
    ++m_counts[Camp_Attacker].of(color);
    if (!m_collected.empty()) ++m_collected.back().collected.of(color);
    m_balls.erase(found);
    // The last argument tells how the ball went: 1 taken, 0 swallowed, 2 left over when the vortex
    // closes.
    m_battle.listener->DestroyEnergyBall(u16(id), u16(m_collectPoint.x), u16(m_collectPoint.y), color, 1);
    m_battle.listener->UpdateEnergy(energy(Camp_Attacker), Camp_Attacker);
    return true;
}

void EnergyBalls::DestroyVortex() {
    if (!m_info || m_battle.GetBattleMSecTime() < m_end) return;
    for (const auto& ball : m_balls) m_battle.listener->DestroyEnergyBall(u16(ball.first), 0, 0, 0, 2);
    m_balls.clear();
    // A new vortex may make BallMax balls again, while m_counts stays, so strength already won is
    // kept.
    m_spawned = 0;
    m_end = m_nextBall = 0;
    m_center = m_collectPoint = {};
    m_battle.listener->DestroyVortex();
    for (CBaseObject* hero : m_battle.GetDefendHeroList())
        if (hero->spell.revivalPercent) m_battle.magic.PushRevivalNode(hero);
}

std::array<int, 5> EnergyBalls::GetEnergyData() const {
    // Takes the camps in the order of their numbers, so the names hold only while the defenders
    // come first.
    const auto& [swallowed, gathered] = m_counts;
    return {gathered.blue, gathered.red, swallowed.blue, swallowed.red, m_deaths};
}
