#pragma once
#include "Classes/Logic/WorldBoss/WorldBossMgr.h"
#include "Classes/UI/Common/FormBase.h"

// Base of the screens of a world boss: his strength, the rewards, and the player's attempts.
class WorldBossActivityFrame : public FormBase {
  public:
    void Refresh();
    bool IsMutex() const override { return m_activity != WB_One; }

  protected:
    // Paths of controls, which differ between the layouts.
    struct Places {
        const char* info;  // the canvas with the help button
        const char *reward = "#BtnReward", *challenge = "#BtnChallenge";
    };
    WorldBossActivityFrame(std::string layout, WB_ActivityType activity, Places places, u16 ticket = 0)
        : FormBase(std::move(layout), Frame_Centred), m_activity(activity), m_places(places), m_ticket(ticket) {}
    void _beginUI() override;
    void _beginData() override;
    void _doClose() override;
    virtual void _fill() {}       // shows what only this boss has
    virtual void _challenge() {}  // attacks the boss, after all checks
    virtual void _updateTime();   // once a second
    static WorldBossMgr* event() { return WorldBossMgr::m_pThis; }

    const WB_ActivityType m_activity;

  private:
    void _refreshReward();
    void _refreshChallenge();
    void _clickReward();

    Places m_places;
    u16 m_ticket;  // the item that brings an attempt; 0: there are no attempts
};
