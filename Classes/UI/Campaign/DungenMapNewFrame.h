#pragma once
#include "Classes/UI/Common/BaseFrame2.h"
#include "Classes/UI/Common/StageMap.h"

class D_Image;
class D_ScrollViewEx;
struct T_DungenGroup;
struct T_DungenInfo;

// The map of a campaign's chapter: a tower for each stage, the paths between them, and the rewards of the chosen stage.
// The places stand in dungen_N.xml beside the layouts.
class DungenMapNewFrame : public BaseFrame2 {
  public:
    static inline Single<DungenMapNewFrame> m_pThis;
    DungenMapNewFrame() : BaseFrame2("DungenMapNewFrame.xml") {}
    using BaseFrame2::Show;
    virtual void Show(int chapter);  // below 0: the chapter with the next battle
    void Refresh(bool full);         // full: refreshes also the map and the chosen stage
    bool RiseToTop(BaseFrame* above, BaseFrame* popped) override;

  private:
    void _initUI() override;
    void _initData() override;
    const T_DungenGroup* _group() const;
    const T_DungenInfo* _stage() const;

    // ---- the map
    void _chooseStage();
    void _refreshMap();
    void _refreshPath(const StageMap::Path& path);
    void _refreshTower(const T_DungenInfo& stage, engine::Point at);
    D_Canvas* _tower(int tag, bool make);
    void _scrollToStage();
    engine::Point _place(engine::Point at, engine::Point offset) const;

    // ---- title, boxes and buttons
    void _refreshTitle(const T_DungenGroup& group);
    void _refreshChests(const T_DungenGroup& group);
    void _refreshStage();
    void _updateTime();
    void _offerVideo(bool offer);

    void _clickTower(D_Control* tower);
    void _clickChest(int chest);
    void _attack();
    void _sweep();

    D_Canvas *m_towers = nullptr, *m_towerTemplate = nullptr;
    D_Image* m_pointTemplate = nullptr;
    D_ScrollViewEx* m_view = nullptr;
    int m_chapter = -1;
    u16 m_selected = 0;
};
