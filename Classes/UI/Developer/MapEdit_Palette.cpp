// The textures with which the editor paints, their weights, and the count of the lands on the map.
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/UI/Developer/CellPictures.h"
#include "Classes/UI/Developer/MapEdit.h"
#include "engine/Files.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_EditBox.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

// ---- the sheet

void MapEdit::_refreshTexturePath() {
    constexpr int NoSheet = 984007;
    const std::string sheet = Get<D_EditBox>("#EditPath")->GetText();
    const auto* files = engine::Files::instance();
    // Both files must be there before anything changes, so a wrong path leaves the present sheet
    // in use.
    if (!files->exists(sheet + ".plist") || !files->exists(sheet + ".png")) return _tell(NoSheet);
    engine::SpriteFrameCache::instance()->addSheet(sheet + ".plist", sheet + ".png");
    // The part after the last slash, so "a/b" gives "b". Without a slash, rfind() returns npos,
    // adding 1 makes it 0, and the whole text is kept.
    m_framePrefix = sheet.substr(sheet.rfind('/') + 1);
    // These sprites came from the frames of the former sheet and are made again on demand by
    // _texture().
    m_textures.clear();
    m_paletteCityIds.clear();
    for (const auto& [id, city] : world()->GetCities()) {
        const i32 type = city.CityType;
        // Type 1 is offered at any level, types 4 to 10 only at level 1. Other types don't appear
        // in the palette.
        if (type == 1) m_paletteCityIds[Full_ResourceLand].push_back(id);
        if (type >= 4 && type <= 7 && city.Level == 1) m_paletteCityIds[Full_BuildingLand].push_back(id);
        if (type >= 8 && type <= 10 && city.Level == 1) m_paletteCityIds[Full_GateLand].push_back(id);
    }
    _refreshTextureList();
    refreshMapTexture();
}

// ---- the list

constexpr int ARow = 3;

int MapEdit::_paletteSize() const {
    if (m_curFullType == Full_Decorate) return int(Decorations.size());
    return int(ValueOf(m_paletteCityIds, m_curFullType).size());
}

void MapEdit::_refreshTextureList() {
    const int count = _paletteSize();
    auto* list = Get<D_ListBox>("#ListBox");
    // The selection and the weight box refer to indices in the old list, which may mean other
    // textures in the new one.
    m_selectedPalette.clear();
    _closeWeightBox();
    // Rounds up, so 7 textures take 3 rows. The spare cells of the last row are hidden below.
    list->Build((count + ARow - 1) / ARow);
    for (int row = 0; row < list->Count(); ++row)
        list->Data(row)->Get<D_Canvas>("ItemCanvas")->ForEach("Item%d", 1, ARow, [&](D_Canvas& cell, int n) {
            const int index = row * ARow + n - 1;
            cell.setVisible(index < count);
            if (index < count) _fillTexture(cell, index);
        });
}

// A layout may leave the pictures to the editor.
static D_Image& pictureIn(D_Canvas& cell) {
    if (auto* picture = dynamic_cast<D_Image*>(cell.GetControl("Picture"))) return *picture;
    auto* picture = engine::autorelease(new D_Image(cell._width(), cell._height()));
    // Added under the name that is looked up above, so the next call finds this picture and
    // doesn't add another.
    cell.Append(picture, "Picture");
    picture->setZ(-1);
    return *picture;
}

void MapEdit::_fillTexture(D_Canvas& cell, int index) {
    const bool isDecoration = m_curFullType == Full_Decorate;
    const i32 city = isDecoration ? 0 : m_paletteCityIds[m_curFullType][size_t(index)];
    // The draw matters only for cities shown as grass: 0 gives the second kind, anything else the
    // first.
    const std::string name = isDecoration ? Decorations[size_t(index)] : _textureName(city, randomBetweenInt(3, 0) > 0);
    pictureIn(cell).SetImage(Img_Frame, m_framePrefix + name + ".png");
    cell.Text("Name", isDecoration ? name : std::to_string(city));
    cell.Text("Weight.LabQZ", "%d", m_paletteWeights[m_curFullType][index]);
    cell.Visible("CheckBG.Check", false);
    cell.Get("CheckBG.Check")->setColor({200, 200, 200});
    for (const char* button : {"Touch", "CheckBG"})
        cell.Click(button, [this, index] {
            // Whether it is selected is looked up at the time of the tap, so both buttons switch
            // the same state. Taking a texture out also resets its weight.
            const bool selected = !m_selectedPalette.contains(index);
            _select(index, selected);
            if (!selected) _setWeight(index, 0);
        });
    cell.Click("Weight", [this, index] { _openWeightBox(index); });
}

// The reverse of the index in _refreshTextureList(): index 7 is in row 2, as Item2.
D_Canvas* MapEdit::_textureCell(int index) {
    return Get<D_ListBox>("#ListBox")
        ->Data(index / ARow)
        ->Get<D_Canvas>("ItemCanvas.Item" + std::to_string(index % ARow + 1));
}

// The set and the tick change together here. The weight is left alone, so callers that want it
// reset do that themselves.
void MapEdit::_select(int index, bool selected) {
    if (selected)
        m_selectedPalette.insert(index);
    else
        m_selectedPalette.erase(index);
    _textureCell(index)->Visible("CheckBG.Check", selected);
}

// ---- weights

// Textures without a weight are used only if no chosen texture has one. Decorations don't heed theirs.
int MapEdit::_pickTexture() {
    // At least one texture must be selected, because the last line reads the first of the set.
    // Both painting methods return early without one.
    std::map<int, int>& weights = m_paletteWeights[m_curFullType];
    int sum = 0;
    for (int index : m_selectedPalette) sum += m_curFullType == Full_Decorate ? 0 : weights[index];
    // Each texture takes its weight off the number drawn, and the one that brings it below 0 wins.
    // With weights 2 and 3 and a draw of 3, the first leaves 1 and the second gives -2, so the
    // second is used. A weight of 0 can't win while others have one.
    int drawn = randomBetweenInt(sum ? sum : int(m_selectedPalette.size()), 0);
    for (int index : m_selectedPalette)
        if ((drawn -= sum ? weights[index] : 1) < 0) return index;
    return *m_selectedPalette.begin();
}

void MapEdit::_setWeight(int index, int weight) {
    m_paletteWeights[m_curFullType][index] = weight;
    _textureCell(index)->Text("Weight.LabQZ", "%d", weight);
}

void MapEdit::_openWeightBox(int index) {
    // While the box is open, a tap on another weight is ignored, so m_weightIndex still means the
    // texture whose number is shown.
    if (Get("#QZBox")->isVisible()) return;
    m_weightIndex = index;
    Visible({{"#QZMaskBG", true}, {"#QZBox", true}});
    Text("#QZLabCityId", _textureCell(index)->Get<D_Label>("Name")->GetText());
    _type("#QZEdit", std::to_string(m_paletteWeights[m_curFullType][index]));
}

void MapEdit::_closeWeightBox() { Visible({{"#QZMaskBG", false}, {"#QZBox", false}}); }

void MapEdit::_bindPalette() {
    Click("#QZCancel", &MapEdit::_closeWeightBox);
    Click("#QZConfirm", [this] {
        constexpr int Most = 1'000'000;  // so that their sum stays a number
        // The index is compared with the palette as it is now, and a negative weight becomes 0.
        if (m_weightIndex < _paletteSize()) _setWeight(m_weightIndex, std::clamp(_number("#QZEdit"), 0, Most));
        _closeWeightBox();
    });
    Click("#AllCancel", [this] {
        // Goes through a copy, because _select() erases from the set itself. Weights are kept,
        // unlike after a tap on a texture.
        for (int index : std::set(m_selectedPalette)) _select(index, false);
    });
    Click("#Invert", [this] {
        for (int index = 0; index < _paletteSize(); ++index) _select(index, !m_selectedPalette.contains(index));
    });
    _closeWeightBox();
}

// ---- the count, in place of the list that paints

void MapEdit::onStatisticsData() {
    // The grey state of the button is the switch itself: grey means that the count is shown.
    // Otherwise one of the two painting lists is visible, depending on the mode.
    const bool counts = !Get("#Nodelist")->IsGray();
    Grey("#Nodelist", counts);
    Visible({{"#SUMListBox", counts},
             {"#ListBox", !counts && m_curModeType != Mode_International},
             {"#InternationalBox", !counts && m_curModeType == Mode_International}});
    if (counts) onStatisticsInit();
}

void MapEdit::onStatisticsInit() {
    constexpr i32 Field = 101;
    std::map<std::pair<i32, i32>, int> counts;  // by nation and city
    for (const auto& [cell, land] : world()->GetMapEdit_LandList()) {
        // Five lands of city 201 in the area of nation 2 make one row with 2, 201 and 5. The map
        // sorts the rows by nation and then by city.
        ++counts[{world()->GetMapEdit_NationValue(cell), land.CityId}];
        m_lands->SetShown(cell, true);  // as the ticked boxes say
    }
    // Covered cells have no land in the list, so they are added here as city 101.
    for (const auto& [cell, centre] : world()->GetMapEdit_OccupyCellList())
        ++counts[{world()->GetMapEdit_NationValue(cell), Field}];  // as files have it
    auto* list = Get<D_ListBox>("#SUMListBox");
    list->Build(int(counts.size()));
    int row = 0;
    for (const auto& [lands, count] : counts) {
        const auto [nation, city] = lands;
        auto& item = *list->Data(row++)->Get<D_Canvas>("ItemCanvas.Item");
        item.Text("LabG", "%d", nation);
        item.Text("LabZ", "%d", city);
        item.Text("LabN", "%d", count);
        item.Visible("CheckBox.Check");
        D_Control* check = item.GetControl("CheckBox.Check");
        // The row's values are copied, since the loop's variables are gone when the box is tapped.
        item.Click("CheckBox", [this, nation, city, check] {
            check->setVisible(!check->isVisible());
            for (const auto& [cell, land] : world()->GetMapEdit_LandList())
                if (land.CityId == city && world()->GetMapEdit_NationValue(cell) == nation)
                    m_lands->SetShown(cell, check->isVisible());
        });
    }
}
