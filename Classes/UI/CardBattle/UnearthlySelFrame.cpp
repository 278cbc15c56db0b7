/*
 * Lets the player pick a stage, switching between a list of chapters and the map of one chapter.
 * _setTab selects the view and _reflashUI redraws it, also whenever UnearthlyChanged is sent. Map
 * layers, dots and stage nodes are created once, kept under their names in m_canvas, and only
 * updated later. m_kind is the chosen stage and may belong to another chapter than m_chapter,
 * whose map is shown. The answer leaves through m_chosen: a stage after confirming, null after
 * closing.
 */
#include "Classes/UI/CardBattle/UnearthlySelFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/Logic/CardBattle/Player_Unearthly.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/UI/Common/FrameManager.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_UI.h"
#include "xml/Tinyxml_loader.h"

namespace act = engine::act;
using engine::Point;

constexpr const char *Chapters = "Tab_1.List", *Map = "Tab_2.Top.MapList";
constexpr int NeedsLevel = 165002, StillClosed = 34544;

static Player_Unearthly* cards() { return Player_Unearthly::m_pThis; }
static Point scaled(Point at) { return at * D_UI::m_pThis->GetFixedScale(); }

void UnearthlySelFrame::Show(Chosen chosen, const T_UnearthlyKindInfo* kind) {
    // Without a stage the window stays closed and the callback isn't even stored. Later code
    // dereferences m_kind without a check and relies on this.
    if (!kind) return;
    m_chosen = std::move(chosen);
    m_kind = kind;
    m_chapter = kind->Chapter->ChapterID;
    BaseFrame::Show();
    // Drawing the map needs m_canvas, which _initUI sets, so the tab is chosen only after the
    // window has been shown.
    _setTab(Sel_Map);
}

void UnearthlySelFrame::Close(bool) {
    if (!IsShow()) return;
    if (m_flag) _stopUIEffect(m_flag);
    BaseFrame::Close(false);
}

void UnearthlySelFrame::_initUI() {
    // These three are patterns and stay hidden: a is cloned for the layer of a chapter, c for a
    // stage, and b lends its size to the dots. The clones are made visible one by one.
    Visible({{"Tab_2.Top.a", false}, {"Tab_2.Top.b", false}, {"Tab_2.Top.c", false}});
    m_canvas = Get<D_ListBox>(Map)->Append();
    // Here the window closes before the callback runs, while Btn_2 runs the callback first. A
    // callback therefore has to cope with the window being open or closed.
    Click("Close", [this] {
        Close(false);
        m_chosen(nullptr);
    });
    Click("Back", [this] { _setTab(Sel_Map); });
    Click("Tab_2.Btn_1", [this] { _setTab(Sel_Chapters); });
    Click("Tab_2.Btn_2", [this] {
        m_chosen(m_kind);
        Close(false);
    });
}

void UnearthlySelFrame::_setText() {
    TextId("Tab_2.Btn_1.Label", 165008);
    TextId("Tab_2.Btn_2.Label", Phrase::Ok);
}

void UnearthlySelFrame::_initData() {
    Listen(UnearthlyChanged, [this] { _reflashUI(); });
}

void UnearthlySelFrame::_setTab(E_UnearthlySelTab tab) {
    m_tab = tab;
    const bool isMap = tab == Sel_Map;
    Visible({{"Back", !isMap}, {"Tab_1", !isMap}, {"Tab_2", isMap}});
    _reflashUI();
}

void UnearthlySelFrame::_reflashUI() {
    constexpr int ChapterTitle = 165008, StageTitle = 165010;
    if (m_flag) _stopUIEffect(m_flag);
    // _showNode sets the flag only when it meets the chosen stage. Without this reset, the map of
    // another chapter would keep a flag from a hidden layer.
    m_flag = nullptr;
    m_tab == Sel_Map ? _showMap() : _showChapters();
    TextId("Top.Label", m_tab == Sel_Map ? StageTitle : ChapterTitle);
}

// ---- the chapters, and the one that is still to come

void UnearthlySelFrame::_showChapters() {
    constexpr int Number = 165009, ToCome = 165018;
    constexpr u8 Pale = 80;
    const std::vector<T_UnearthlyChapterInfo>& chapters = StaticDB::GetUnearthlyChapters();
    const int count = int(chapters.size());
    auto* list = Get<D_ListBox>(Chapters);
    // One item more than there are chapters: with 3 chapters the list has 4, and the item with i =
    // 3 has no chapter and announces the one to come. The list is built anew only when this number
    // changes.
    if (list->Count() != count + 1) list->Build(count + 1);
    for (int i = 0; i <= count; ++i) {
        auto& item = *list->Data(i)->Get<D_Canvas>("Item");
        const T_UnearthlyChapterInfo* chapter = i < count ? &chapters[size_t(i)] : nullptr;
        const bool isOpen = chapter && cards()->IsCanAtkChapter(chapter->ChapterID);
        // This compares addresses, so the stage's Chapter has to point into the same static list.
        const bool isChosen = chapter && chapter == m_kind->Chapter;
        item.Visible({{"Sel", isChosen}, {"Tip_1", chapter && !isOpen}, {"Tip_2", !chapter}});
        item.TextId("Label", Number, i + 1);
        item.TextId("Tip_1", StillClosed);
        item.TextId("Tip_2", ToCome);
        item.Image("Img", chapter ? FormatText("ui/res/Unearthly/s_%d.png", {i + 1}) : "ui/res/Unearthly/s_x.png");
        item.Get("Img")->setOpacity(chapter && !isOpen ? Pale : 255);
        item.SetTouchEnable(chapter);
        // Closed chapters take clicks as well, because _chapterClick then explains what is
        // missing. Only the last item has no handler.
        if (chapter) item.OnClick([this, chapter](D_Control*) { _chapterClick(*chapter); });
        // A redraw can come within the 0.2 seconds of the scaling. The old action is stopped so
        // that two don't work on the same item.
        item.stopAllActions();
        item.runAction(act::scaleTo(0.2f, isChosen ? 1.15f : 1));
    }
}

// Says why a stage can't be fought yet.
static void tellLimit(const T_UnearthlyKindInfo& kind) {
    constexpr int EarlierFirst = 914248;
    const Building* center = GetMainPlayer()->GetCityCenter();
    // A missing city center counts as level 0. If the stage needs level 10, a center of level 8
    // gets the text with the 10; from level 10 on, the text about earlier stages is shown.
    const bool lacksLevel = (center ? center->level : 0) < kind.LimitType1;
    MsgInfoFrame::m_pThis->ShowMsg(lacksLevel ? FormatText(GetTextInfo(NeedsLevel), {kind.LimitType1})
                                              : GetTextInfo(EarlierFirst));
}

void UnearthlySelFrame::_chapterClick(const T_UnearthlyChapterInfo& chapter) {
    if (!cards()->IsCanAtkChapter(chapter.ChapterID)) {
        // The first stage of the chapter stands for the whole chapter when the reason is given.
        if (!chapter.Kinds.empty()) tellLimit(chapter.Kinds.front());
        return;
    }
    // Only the shown chapter changes here. m_kind stays, so confirming without tapping a stage
    // still returns the former one.
    m_chapter = chapter.ChapterID;
    _setTab(Sel_Map);
}

// ---- the map of a chapter

const UnearthlySelFrame::ChapterMap& UnearthlySelFrame::_loadConfig(u16 chapter) {
    // Each chapter is loaded once. If its document can't be loaded, the empty entry stays and no
    // further attempt is made. The returned reference remains valid when other chapters are added,
    // because std::map doesn't move its elements.
    const auto [place, isNew] = m_maps.try_emplace(chapter);
    ChapterMap& map = place->second;
    if (!isNew) return map;
    const auto document = Tinyxml_loader::LoadTiXmlCodument(
        FormatText("%sUnearthly_%d.xml", {FrameManager::m_pThis->GetLayoutFolder(), chapter}));
    if (!document) return map;
    // The first group holds the places of the stages, the second the lines between them. If the
    // first is missing, an empty row stands in for the second.
    const XmlRow nodes = XmlRow(*document).begin(), lines = nodes ? nodes.next() : XmlRow();
    for (XmlRow row : nodes) map.nodes[row("ID")] = Point(float(row("X")), float(row("Y")));
    for (XmlRow row : lines) {
        Line& line = map.lines.emplace_back(Line{row("Id0"), row("Id1"), {}});
        for (XmlRow dot : row) line.dots.emplace_back(float(dot("XX")), float(dot("YY")));
    }
    return map;
}

void UnearthlySelFrame::_showMap() {
    const T_UnearthlyChapterInfo* chapter = StaticDB::GetUnearthlyChapterInfo(m_chapter);
    if (!chapter) return;
    const ChapterMap& map = _loadConfig(m_chapter);
    const std::string name = std::to_string(m_chapter);
    // The layers of all visited chapters share this canvas, so all are hidden before the wanted
    // one is shown.
    for (D_Control* layer : m_canvas->GetControls()) layer->setVisible(false);
    auto* layer = dynamic_cast<D_Canvas*>(m_canvas->GetControl(name));
    if (!layer) {
        layer = static_cast<D_Canvas*>(Get<D_Canvas>("Tab_2.Top.a")->Clone());
        m_canvas->Append(layer, name);
        layer->setPosition({});
        if (layer->GetControl("Ground")) layer->Image("Ground", "ui/res/Unearthly/map%d.png", m_chapter);
    }
    layer->setVisible(true);
    for (const Line& line : map.lines) _showLine(*layer, line);
    // A stage that has no place in the layout is left out of the map.
    for (const T_UnearthlyKindInfo& kind : chapter->Kinds)
        if (const auto at = map.nodes.find(kind.KindId); at != map.nodes.end()) _showNode(*layer, kind, at->second);

    auto* list = Get<D_ListBox>(Map);
    const float width = list->getContentSize().width, x = m_flag ? m_flag->GetCanvas()->getPositionX() : 0;
    // Brings the chosen stage to the middle without scrolling past either end. With a list 800
    // wide and a map of 2000, a stage at x = 1000 gives -600, one at 100 gives 0, and one at 1900
    // gives -1200 instead of -1500. Without a flag the map starts at its left end.
    list->AdjustViewOffset(
        {std::floor(std::max(width - m_canvas->getContentSize().width, std::min(width / 2 - x, 0.f))),
         list->GetViewOffset().y});
    _showChosen();
}

void UnearthlySelFrame::_showLine(D_Canvas& layer, const Line& line) {
    // A line is coloured as soon as the stage at its beginning can be fought, whatever the state
    // of the one at its end.
    const bool isOpen = cards()->IsCanAtkKind(StaticDB::GetUnearthlyKindInfo(line.from));
    const auto* pattern = Get<D_Image>("Tab_2.Top.b");
    for (size_t n = 0; n < line.dots.size(); ++n) {
        // The name, such as 3_4_0 for the first dot from stage 3 to 4, finds the dot again on the
        // next redraw, when only its colour is set.
        const std::string name = FormatText("%d_%d_%d", {line.from, line.to, n});
        D_Control* dot = layer.GetControl(name);
        if (!dot) {
            auto* image = engine::autorelease(new D_Image(pattern->_width(), pattern->_height()));
            image->SetSizeMode(pattern->GetSizeMode());
            image->SetImage("ui/res/HolyFire/line.png");
            layer.Append(dot = image, name);
            dot->setPosition(scaled(line.dots[n] + Point(0, 46)));
        }
        dot->SetGray(!isOpen);
    }
}

void UnearthlySelFrame::_showNode(D_Canvas& layer, const T_UnearthlyKindInfo& kind, Point at) {
    constexpr int Strong = 1;
    const std::string name = std::to_string(kind.KindId);
    auto* node = dynamic_cast<D_Canvas*>(layer.GetControl(name));
    if (!node) {
        node = static_cast<D_Canvas*>(Get<D_Canvas>("Tab_2.Top.c")->Clone());
        layer.Append(node, name);
        node->setVisible(true);
        node->setPosition(scaled(at + Point(-60, 10)));
        node->SetTouchEnable(true);
        node->SetZoomEnable(false);
        // The handler keeps a reference to the stage for as long as the node exists, so it relies
        // on the static data staying where it is.
        node->OnClick([this, &kind](D_Control*) { _nodeClick(kind); });
    }
    node->Text("Name", "%d", kind.KindNumber);
    node->Image("Flag", kind.KindType == Strong ? "ui/res/Unearthly/s_b2.png" : "ui/res/Unearthly/s_b1.png");
    node->Grey("Flag", !cards()->IsCanAtkKind(&kind));
    if (&kind == m_kind) m_flag = node->Get("Flag");
}

void UnearthlySelFrame::_nodeClick(const T_UnearthlyKindInfo& kind) {
    if (!cards()->IsCanAtkKind(&kind)) return tellLimit(kind);
    m_kind = &kind;
    // The flag is null when the chosen stage belongs to another chapter. Otherwise its effect has
    // to stop before m_flag moves on to the tapped node.
    if (m_flag) _stopUIEffect(m_flag);
    auto* layer = static_cast<D_Canvas*>(m_canvas->GetControl(std::to_string(m_chapter)));
    m_flag = layer->Get<D_Canvas>(std::to_string(kind.KindId))->Get("Flag");
    _showChosen();
}

void UnearthlySelFrame::_showChosen() {
    constexpr int Chosen = 354, Stage = 165011;
    if (m_flag) _playUIEffect(Chosen, m_flag);
    // The label names the chapter of the chosen stage, even while the map of another chapter is
    // open.
    TextId("Tab_2.Label", Stage, m_kind->Chapter->ChapterID, m_kind->KindNumber);
}
