/*
 * Sets up the editor's screen and switches between what a touch places and what it does. _initUI
 * fills the boxes, binds the buttons and shows the map; _initData then chooses the first fill type
 * and mode. Those two choices are kept in m_curFullType and m_curModeType, and each change
 * recolours the buttons and shows the controls that belong to it. Numbers are read from the text
 * boxes when needed, not kept in members.
 */
#include "Classes/UI/Developer/MapEdit.h"

#include "Classes/UI/Developer/CellPictures.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"

// The largest number that fits the two characters allowed in the range box.
constexpr int WidestRange = 99;
constexpr std::array Types{"#Resource", "#Building", "#Gate", "#Decorate"};
constexpr std::array Modes{"#Select", "#Smear", "#Drag", "#Delete", "#International", "#CSModeAdd", "#CSModeDel"};
constexpr std::pair<const char*, const char*> Presets[] = {
    {"#EditX", "50"},       {"#EditY", "50"},
    {"#EditWidth", "180"},  {"#EditHeight", "130"},
    {"#EditRange", "1"},    {"#EditScaleX", "1.0"},
    {"#EditScaleY", "1.0"}, {"#EditRotate", "0"},
    {"#EditZOrder", "0"},   {"#EditSkewX", "0"},
    {"#EditSkewY", "0"},    {"#EditPath", "map/40/NewMap40floor"},
    {"#EditBG", "map/40/"}, {"#EditBGName", "map0.png,map1.png"}};

void MapEdit::Show() {
    BaseFrame2::Show();
    _refreshTexturePath();
}

void MapEdit::_initUI() {
    HideLeftovers({"#MaskBG", "#PolishingBox"});
    world()->InitCityData();
    for (const auto& [box, text] : Presets)
        if (GetControl(box)) _type(box, text);
    Get<D_EditBox>("#EditRange")->setInputMaxLength(2);
    _bindButtons();
    _bindLayers();
    _bindPalette();
    _initMapView();
    _initNations();
    // A cell width of 0 means that no grid was loaded. _refreshMap then builds one from the typed
    // sizes, so the presets must be in their boxes by now.
    grid().CellWidth ? _showMap() : _refreshMap();
    // Comes last, so that the map as first shown counts as saved and leaving at once asks nothing.
    _noteSaved();
}

void MapEdit::_initData() {
    _placeMapView();
    // Both current values start at -1, so neither of the following calls is skipped as a repeat.
    _refresheFullType(Full_ResourceLand);
    _refresheModeType(Mode_Drag);
}

// The back key doesn't close the editor, because nothing opens it again before the next start.
bool MapEdit::KeyBackClick() {
    constexpr int Leaves = 977902;
    _askUnlessSaved(Leaves, [this] { Close(false); });
    return true;
}

void MapEdit::_bindButtons() {
    if (GetControl("#Exit")) Click("#Exit", [this] { KeyBackClick(); });
    Click("#Read", &MapEdit::_readMapXML);
    Click("#Save", &MapEdit::_saveWriteIn);
    Click("#Refresh", &MapEdit::_refreshMap);
    Click("#ReadList", &MapEdit::_refreshTexturePath);
    // The button's place in Types is cast to the enum, so both must keep the same order. The same
    // holds for Modes below.
    for (int type = 0; type < int(Types.size()); ++type)
        Click(Types[size_t(type)], [this, type] {
            _refresheFullType(e_MapEdit_FullType(type));
            if (type != Full_ResourceLand) _type("#EditRange", "1");
        });
    for (int mode = 0; mode < int(Modes.size()); ++mode)
        Click(Modes[size_t(mode)], [this, mode] { _refresheModeType(e_MapEdit_ModeType(mode)); });
    Click("#JiaRange", [this] { _changeRange(1); });
    Click("#JianRange", [this] { _changeRange(-1); });
    Click("#PrimaryLotFilling", &MapEdit::_onAllFullOneFloor);
    Click("#Nodelist", &MapEdit::onStatisticsData);
    Click("#Alter", &MapEdit::onUpdateCellData);
    Click("#Location", [this] {
        const auto [x, y] = grid().GetMapCellXY(m_selectedCellId);
        // Aims one cell width to the right of the cell's middle: with a middle at x 900 and width
        // 180, the view centres on 1080.
        if (m_selectedCellId) MoveTo(grid().GetCellPoint(x, y) + engine::Point(float(grid().CellWidth), 0));
    });
    Click("#CellDel", [this] {
        if (m_selectedCellId) _delLandTexture(m_selectedCellId);
        deleteTempLands();
    });
}

// ---- the visible parts of the map

void MapEdit::_bindLayers() {
    // Takes a pointer to the member, not the layer itself: the layers are still null when _initUI
    // binds these buttons, and are looked up at each tap.
    const auto toggle = [this](const char* button, engine::Node* MapEdit::*layer) {
        Click(button, [=, this] {
            (this->*layer)->setVisible(!(this->*layer)->isVisible());
            Grey(button, !(this->*layer)->isVisible());
        });
    };
    toggle("#NumberChange", &MapEdit::m_numberLayer);
    toggle("#BGHide", &MapEdit::m_bgLayer);
    Click("#DecorateChange", [this] {
        if (m_decorateSprites.empty()) return;
        // The first sprite decides for all of them, so they can't get out of step.
        const bool visible = !m_decorateSprites[0]->isVisible();
        for (engine::Sprite* sprite : m_decorateSprites) sprite->setVisible(visible);
        Grey("#DecorateChange", !visible);
    });
    Click("#BGChange", &MapEdit::refreshMapBG);
    // Changing the sign swaps the two positions: a z of 5 becomes -5, and the next tap restores
    // it.
    Click("#SublineChange", [this] { m_lineLayer->setZ(-m_lineLayer->getZ()); });  // under the lands, or over them
    Click("#InternationalChange", [this] { m_areas->setZ(-m_areas->getZ()); });
}

// ---- what a touch does

template <size_t Count>
static void highlight(D_Paths& screen, const std::array<const char*, Count>& buttons, int current, const char* others) {
    // Some buttons have their picture in a child, ImageBg; others are the picture themselves. The
    // current button takes no touches until another one is chosen.
    for (int i = 0; i < int(Count); ++i) {
        const std::string button = buttons[size_t(i)];
        const std::string ground = screen.GetControl(button + ".ImageBg") ? button + ".ImageBg" : button;
        screen.Image(ground, i == current ? "ui/res/btn/btn_nor.png" : others);
        screen.Get(button)->SetTouchEnable(i != current);
    }
}

// Layouts differ in the words beside the boxes.
static void showAll(D_Paths& screen, std::initializer_list<const char*> controls, bool visible) {
    for (const char* path : controls)
        if (D_Control* control = screen.GetControl(path)) control->setVisible(visible);
}

void MapEdit::_refresheFullType(e_MapEdit_FullType type) {
    if (type == m_curFullType) return;
    m_curFullType = type;
    highlight(*this, Types, type, "ui/res/btn/btn_blue.png");
    showAll(*this,
            {"#LabRange", "#JianRange", "#EditRange", "#JiaRange", "#Lab7", "#Lab8", "#Lab9", "#Lab10", "#LabNation",
             "#EditGroup"},
            type != Full_Decorate);
    // The palette belongs to the fill type, so it's rebuilt after m_curFullType has changed.
    _refreshTextureList();
}

void MapEdit::_refresheModeType(e_MapEdit_ModeType mode) {
    if (mode == m_curModeType) return;
    m_curModeType = mode;
    highlight(*this, Modes, mode, "ui/res/btn/btn_green.png");
    // Cell 0 stands for no selection, so this mode starts without the cell chosen earlier.
    if (mode == Mode_Select) onSelectCell(0);
    showAll(*this, {"#LabCellTip", "#LabCell", "#Lab7", "#Lab8", "#Lab11", "#Alter", "#EditTexture"},
            mode == Mode_Select);
    Visible({{"#Location", false},
             {"#CellDel", false},
             {"#ListBox", mode != Mode_International},
             {"#InternationalBox", mode == Mode_International},
             {"#SUMListBox", false}});
    Grey("#Nodelist", false);
}

void MapEdit::_changeRange(int by) {
    const int range = _number("#EditRange") + by;
    // Wraps round at both ends: 99 + 1 gives 1, and 1 - 1 gives 99. Text that isn't a number
    // counts as 0, so adding 1 gives 1.
    _type("#EditRange", std::to_string(range < 1 ? WidestRange : range > WidestRange ? 1 : range));
}

// ---- boxes

int MapEdit::_number(const char* box) { return atoi(Get<D_EditBox>(box)->GetText().c_str()); }

float MapEdit::_real(const char* box) {
    const auto value = float(atof(Get<D_EditBox>(box)->GetText().c_str()));
    // atof also accepts "inf" and "nan", which would spoil later arithmetic; they become 0 like
    // other text without a number.
    return std::isfinite(value) ? value : 0;
}

void MapEdit::_type(const char* box, const std::string& text) { Get<D_EditBox>(box)->SetText(text); }
