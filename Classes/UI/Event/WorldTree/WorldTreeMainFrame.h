#pragma once
#include "Classes/UI/Event/WorldTree/WorldTreeBaseFrame.h"

// The world tree, which all players water. Those who have watered it last pass by on its branches.
class WorldTreeMainFrame : public WorldTreeBaseFrame {
  public:
    static inline Single<WorldTreeMainFrame> m_pThis;
    WorldTreeMainFrame() : WorldTreeBaseFrame("WorldTreeMain.xml", Theme_WorldTree) {}
    void ShowFrame() override;
    void ReflashWorldTreeInfo() override;
    void Server_RespWorldTreePour(const MSG_RESP_WORLDTREE_POUR* message) override;

  private:
    void _initUI() override;
    void _initData() override;
    void _refresh() override;
    void _water(int times) override;
    u16 _itemFor(int times);
    void _showRewards(const MSG_RESP_WORLDTREE_POUR& pour);
    void _closeShowedRewards();

    // ---- the branches: two lengths of the tree that follow one another
    void _settle();
    void _resetBranches();
    void _receive(size_t most);  // players who haven't passed by yet; if they are more than `most`, only the newest
    void _scrollPlayers();
    void _showPlayerCell();
    void _loopCanvasMain();
    void _fillPlayerInfo(D_Canvas& cell, const WORLDTREE_USERINFO& waterer);
    void _arrive(D_Canvas& cell, bool isNew);
    void _growBranch(D_Canvas* branch);
    D_Canvas& _branch(int slot);

    std::deque<WORLDTREE_USERINFO> m_waterers;
    float m_currencyY = 0;
    u32 m_last = 0;  // number of the last watering that was taken from the server's list
    int m_slot = 0;
    bool m_isScrolling = false, m_hasWatered = false, m_isHidingRewards = false;
};
