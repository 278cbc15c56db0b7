#pragma once
#include "Classes/Net/NetCenter/ForgeEventHandler.h"
#include "Classes/UI/Event/ActivityExIllustrationSubFrame.h"

inline constexpr NC::Event<bool> ForgeTasksMarked{4321};

// The great forge's page in the hub. It keeps the event's state, which the event's screens read here.
class ActivityExForgeSubFrame : public ActivityExIllustrationSubFrame {
  public:
    static inline Single<ActivityExForgeSubFrame> m_pThis;
    const MSG_RESP_AC_FORGE_INFO& GetForgeInfo() const { return m_info; }
    const MSG_RESP_ACFORGE_TASKINFO& GetTaskInfo() const { return m_tasks; }
    bool IsRunning() const { return m_info.activity && !m_info.state; }
    i64 GetEndTime() const { return m_end; }
    i64 GetTaskEndTime() const { return m_tasksEnd; }                         // when the tasks are replaced by others
    i64 GetBuildTime(int place) const { return m_buildEnds[size_t(place)]; }  // when its weapon is finished
    void TellFinished();  // marks the event in the hub, because a weapon is finished
    void Refresh(bool isLoaded) override;

    void Server_RespAcForgeInfo(const MSG_RESP_AC_FORGE_INFO* message);
    void Server_RespAcForgeWeaponInfo(const MSG_RESP_ACFORGE_WEAPONINFO* message);
    void Server_RespAcForgeTaskInfo(const MSG_RESP_ACFORGE_TASKINFO* message);
    void Server_RespAcForgeBuilding(const MSG_RESP_ACFORGE_BUILDING_WEAPON* message);
    void Server_RespAcForgeWeaponSell(const MSG_RESP_ACFORGE_WEAPON_SELL* message);
    void Server_RespAcForgeBuy(const MSG_RESP_ACFORGE_BUY* message);

  private:
    void _onClickButtonGo() override;
    void _setBuildTime(int place);
    void _tellNews() const;
    void _count(const MSG_RESP_ACFORGE_BUY& bought);

    MSG_RESP_AC_FORGE_INFO m_info{};
    MSG_RESP_ACFORGE_TASKINFO m_tasks{};
    std::array<i64, ForgePlaces> m_buildEnds{};  // server time, as the other ends
    i64 m_end = 0, m_tasksEnd = 0;
};
