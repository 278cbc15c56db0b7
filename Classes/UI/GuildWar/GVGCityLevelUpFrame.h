#pragma once
#include "Classes/Logic/GuildWar/GVGLot.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Stone raises the level of a city. The others of the alliance are at hand, and the map follows.
class GVGCityLevelUpFrame : public FormBase {
  public:
    static inline Single<GVGCityLevelUpFrame> m_pThis;
    GVGCityLevelUpFrame() : FormBase("GVGCityLevelUpNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(GVGLot& lot);
    void ReflashCityInfo(const MsgGVGLotInfo& info);  // others' don't count
    void ReflashAllCityInfo();                        // the alliance's cities have come

  private:
    void _initUI() override;
    void _initData() override;
    GVGLot* _lot() const;
    void _refresh();
    void _showProgress(const MsgGVGLotInfo& info);
    void _showLevel(int level);
    void _showAmount();
    void _donate();
    void _explain();

    std::vector<GVGLot*> _cities() const;
    void _openCities(bool open);
    void _switchTo(i32 lot);
    void _turn(int by);
    void _fillCity(D_Canvas& cell, GVGLot* lot);

    i32 m_lot = 0;
    D_ListBox_Binder<GVGLot*> m_cities;
};
