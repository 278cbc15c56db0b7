#pragma once
#include "Classes/UI/Common/FormBase2.h"
#include "engine/Targets.h"
#include "map/INode.h"

// What a place of The long journey gives: a hero who comes along from now on, or the strength of each place once more.
// A figure runs across the window and uncovers it.
class MonopolyGridPopFrame1 : public FormBase2 {
  public:
    static inline Single<MonopolyGridPopFrame1> m_pThis;
    MonopolyGridPopFrame1() : FormBase2("MonopolyGridPopFrame1.xml", Frame_Centred | Frame_Still) {}
    using FormBase2::Show;
    void Show(int type, int level);  // type and level of the place
    void Close(bool animated) override;

  private:
    void _initUI() override;
    void _refreshInfo1(int level);
    void _refreshInfo2();
    void _playAction();
    void _overMove();

    engine::Ptr<engine::ClippingNode> m_curtain;  // exists while the window is being uncovered
    engine::Ptr<INode> m_runner;
};
