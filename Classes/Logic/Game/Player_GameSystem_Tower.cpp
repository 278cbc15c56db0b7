// The classic tower defence: what its screens ask about a stage.
#include "Classes/DBC/StaticDB_TowerDefence.h"
#include "Classes/Logic/Game/Player_GameSystem.h"
#include "Classes/Logic/Player/Moments.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "Classes/UI/TowerDefence/TDBattleReportFrame.h"

using Node = T_TowerDefenceNodeInfo;

// They show what is over.
static const EachDay s_newDay([] {
    for (const char* name : {"TowerDefenceFrame", "TowerDefenceRankFrame"})
        if (BaseFrame* screen = Screens::Existing(name); screen && screen->IsShow()) screen->Close(true);
});

void Player_GameSystem::Server_RespTDBattleResult(const char* message) { TDBattleReportFrame::m_pThis->Show(message); }

std::string Player_GameSystem::GetTDStatusTime() const {
    return m_tdTime > 0 ? FormateTime(u32(std::ceil(m_tdTime)), Time_Seconds, true) : "";
}

int Player_GameSystem::GetTDBuildID(int level, int x, int y) {
    if (const T_TowerDefence::Nodes* sites = StaticDB::GetTowerDefenceInfos(level, Node::Sites))
        for (const auto& [id, site] : *sites)
            if (site.PosX == x && site.PosY == y) return id;
    return 0;
}

int Player_GameSystem::GetTDMonsterRound(int level) {
    const T_TowerDefence::Nodes* waves = StaticDB::GetTowerDefenceInfos(level, Node::Waves);
    return waves ? int(waves->size()) : 0;
}

// There is room for six.
std::vector<int> Player_GameSystem::GetTDMonsterKind(int level) {
    constexpr size_t Room = 6;
    const T_TowerDefence* stage = StaticDB::GetTowerDefence(level);
    if (!stage) return {};
    const std::set<int> kinds(stage->MonsterTypeTip.begin(), stage->MonsterTypeTip.end());
    std::vector<int> all(kinds.begin(), kinds.end());
    if (all.size() > Room) all.erase(all.begin());
    return all;
}
