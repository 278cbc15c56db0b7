#pragma once
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Common/FormBase.h"

// The base of the screens on which a boss is worn down: how far he is, what that brings, and how often the user can
// still try.
class WorldBossActivityFrame : public FormBase {
  public:
    void Refresh();

  protected:
    // Where the layouts differ
    struct Places {
        const char* info;  // holds the help
        const char *reward = "#BtnReward", *challenge = "#BtnChallenge";
    };
    WorldBossActivityFrame(std::string layout, WB_ActivityType activity, Places places, u16 ticket = 0)
        : FormBase(std::move(layout), Frame_Centred), m_activity(activity), m_places(places), m_ticket(ticket) {}
    void _beginUI() override;
    void _beginData() override;
    void _doClose() override;
    virtual void _fill() {}       // what is particular to it
    virtual void _challenge() {}  // he may
    virtual void _updateTime();   // each second
    static WorldBossMgr* event() { return WorldBossMgr::m_pThis; }

    const WB_ActivityType m_activity;

  private:
    void _refreshReward();
    void _refreshChallenge();
    void _clickReward();

    Places m_places;
    u16 m_ticket;  // the item that brings an attempt; 0: there are no attempts
};
