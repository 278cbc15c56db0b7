#pragma once
#include "Classes/UI/Common/BaseFrame.h"

struct T_UnearthlyChapterInfo;
struct T_UnearthlyKindInfo;

// Chooses the next stage of the Battle of Cards: the chapters in a list, and the stages of a chapter on its map.
class UnearthlySelFrame : public BaseFrame {
  public:
    static inline Single<UnearthlySelFrame> m_pThis;
    UnearthlySelFrame() : BaseFrame("UnearthlySel.xml", Frame_Centred) {}
    using Chosen = std::function<void(const T_UnearthlyKindInfo* kind)>;  // null: the player keeps the last stage
    void Show(Chosen chosen, const T_UnearthlyKindInfo* kind);
    void Close(bool animated) override;

  private:
    enum E_UnearthlySelTab { Sel_Chapters = 1, Sel_Map };
    struct Line {  // dots between two stages
        u16 from, to;
        std::vector<engine::Point> dots;
    };
    struct ChapterMap {
        std::map<int, engine::Point> nodes;  // by stage
        std::vector<Line> lines;
    };

    using BaseFrame::Show;
    void _initUI() override;
    void _setText() override;
    void _initData() override;
    void _setTab(E_UnearthlySelTab tab);
    void _reflashUI();

    void _showChapters();
    void _chapterClick(const T_UnearthlyChapterInfo& chapter);

    const ChapterMap& _loadConfig(u16 chapter);
    void _showMap();
    void _showLine(D_Canvas& layer, const Line& line);
    void _showNode(D_Canvas& layer, const T_UnearthlyKindInfo& kind, engine::Point at);
    void _nodeClick(const T_UnearthlyKindInfo& kind);
    void _showChosen();

    Chosen m_chosen;
    const T_UnearthlyKindInfo* m_kind = nullptr;
    E_UnearthlySelTab m_tab = Sel_Map;
    u16 m_chapter = 0;  // the chapter whose map is shown
    D_Canvas* m_canvas = nullptr;
    D_Control* m_flag = nullptr;  // marks the chosen stage
    std::map<u16, ChapterMap> m_maps;
};
