#pragma once
#include "Classes/Net/NetCenter/GuildWarHandler.h"
#include "Classes/UI/Common/FormBase.h"
#include "uitoolkit/D_ListBox_Binder.h"

// Who holds the touched plot. A line-up unfolds to show its heroes in the row below. Those who may name its lord here.
class GVGLookFrame : public FormBase {
  public:
    static inline Single<GVGLookFrame> m_pThis;
    GVGLookFrame() : FormBase("GVGLookNewFrame.xml", Frame_Centred | Frame_Mutex) {}
    using FormBase::Show;
    void Look(bool isOurs);  // of others' plots nothing is told
    void Refresh(bool keepOffset);
    void Update();  // once a second

  private:
    void _initUI() override;
    void _initData() override;
    struct Row {
        MsgGVGLotDefendLine line;
        int place;  // of the line-up on its page
        bool isOfHeroes = false;
        bool operator==(const Row&) const = default;
    };
    void _unfold(int place);
    void _showLines(bool keepOffset);
    void _fill(D_Canvas& cell, const Row& row);
    void _setLord(const MsgGVGLotDefendLine& line);

    bool m_isOurs = false, m_hasCome = false;
    int m_unfolded = -1;  // the place of the line-up; -1: none
    D_ListBox_Binder<Row> m_lines;
};
