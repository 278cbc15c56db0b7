#pragma once
#include "Classes/UI/Common/AlertSimpleEmptyFrame.h"
#include "Classes/UI/Common/CountEditor.h"
#include "Classes/UI/Smithy/EquipForgeFrame.h"

// Chooses the level to which a piece of equipment shall rise. The window finds the materials itself, the cheapest
// first.
class EquipIntensifyTipFrame : public AlertSimpleEmptyFrame {
  public:
    static inline Single<EquipIntensifyTipFrame> m_pThis;
    EquipIntensifyTipFrame() : AlertSimpleEmptyFrame("EquipIntensifyTipFrame.xml") {}

    using AlertSimpleEmptyFrame::Show;
    void Show(const std::vector<ForgeMaterial>& offered);
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _initData() override;
    int _levelWith(const std::vector<ForgeMaterial>& materials) const;
    void _raiseTo(int level);
    void _chooseFor(int level);
    void _refresh(bool keepOffset = false);
    void _placeLevel(bool rises);
    void _remove(int id);
    void _takeTyped();
    void _strengthen();
    void _request();

    std::vector<ForgeMaterial> m_offered, m_chosen;
    D_ListBox_Binder<ForgeMaterial> m_list;
    CountEditor m_level;
};
