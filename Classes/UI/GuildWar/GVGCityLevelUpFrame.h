#pragma once
#include "Classes/Logic/GuildWar/GVGLot.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Raises the level of an alliance's city with stone. The window leads to the alliance's other cities, and the map
// follows.
class GVGCityLevelUpFrame : public FormBase {
  public:
    static inline Single<GVGCityLevelUpFrame> m_pThis;
    GVGCityLevelUpFrame() : FormBase("GVGCityLevelUpNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Show(GVGLot& lot);
    void ReflashCityInfo(const MsgGVGLotInfo& info);  // news of cities that aren't shown are ignored
    void ReflashAllCityInfo();                        // the list of the alliance's cities has come

  private:
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    GVGLot* _lot() const;
    void _refresh();
    void _showProgress(const MsgGVGLotInfo& info);
    void _showLevel(int level);
    int _most() const;
    void _choose(int amount);
    int _amountAt(float part) const;
    void _slide(int state, int x, int y, D_Control* slider);
    void _release(int state, int x, int y, D_Control* slider);
    void _showSlider(float part, int amount);
    void _refreshAmount();
    void _donate();
    void _explain();

    std::vector<GVGLot*> _cities() const;
    void _openCities(bool open);
    void _switchTo(i32 lot);
    void _turn(int by);
    void _fillCity(D_Canvas& cell, GVGLot* lot);

    i32 m_lot = 0;
    int m_amount = 0;  // of stone
    D_ListBox_Binder<GVGLot*> m_cities;
};
