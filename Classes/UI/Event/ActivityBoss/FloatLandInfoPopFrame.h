/*
 * Declares the prize window so that a variant needs only another layout and another answer from
 * _hasPool.
 */
#pragma once
#include "Classes/DBC/ResInfo.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The prizes of an event's boss, and the diamonds in his pool.
class FloatLandInfoPopFrame : public FormBase {
  public:
    static inline Single<FloatLandInfoPopFrame> m_pThis;
    explicit FloatLandInfoPopFrame(std::string layout = "FloatLandInfoPopNew.xml")
        : FormBase(std::move(layout), Frame_Centred | Frame_Mutex) {
        m_closesAnimated = false;
    }
    // Within this class the base's own Show is private, so callers must come through here and
    // bring a pool and rewards along.
    void Show(int pool, std::vector<TypeResInfoBig> rewards);

  protected:
    virtual bool _hasPool() const { return true; }

  private:
    using FormBase::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;

    int m_pool = 0;
    std::vector<TypeResInfoBig> m_rewards;
    D_ListBox_Binder<TypeResInfoBig> m_list;
};
