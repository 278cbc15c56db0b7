#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "engine/Targets.h"
#include "map/INode.h"

// Who comes along from now on, or what each place of strength gives once more. Somebody runs across the window and
// uncovers it.
class MonopolyGridPopFrame1 : public FormBase2 {
  public:
    static inline Single<MonopolyGridPopFrame1> m_pThis;
    MonopolyGridPopFrame1() : FormBase2("MonopolyGridPopFrame1.xml", Frame_Centred | Frame_Still) {}
    using FormBase2::Show;
    void Show(int type, int level);  // of the place
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _refreshInfo1(int level);
    void _refreshInfo2();
    void _playAction();
    void _overMove();

    engine::Ptr<engine::ClippingNode> m_curtain;  // while it opens
    engine::Ptr<INode> m_runner;
};
