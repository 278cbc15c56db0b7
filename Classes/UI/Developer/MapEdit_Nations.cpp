// The other parts of the editor's map: the nations' areas, the alliances' starting places, and decorations.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/UI/Developer/CellPictures.h"
#include "Classes/UI/Developer/MapEdit.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

using engine::Point;
using engine::Sprite;

// The index is the number of the nation, and the length of this table sets how many rows the list
// has. White stands for no nation, and _showArea() uses it for numbers outside the table as well.
constexpr engine::Color Colours[] = {{255, 255, 255}, {255, 255, 0}, {255, 0, 0},
                                     {255, 0, 255},   {0, 0, 255},   {100, 255, 255}};
constexpr i32 Nations = std::size(Colours);  // 0: no nation

// ---- areas

std::string MapEdit::_nationName(i32 nation) {
    constexpr u32 Names = 133261, Nobody = 984006;
    // Nation 2 has text 133263; 0 has a text of its own.
    return GetTextInfo(nation ? Names + u32(nation) : Nobody);
}

void MapEdit::_initNations() {
    auto* list = Get<D_ListBox>("#InternationalBox");
    list->Build(Nations);
    for (i32 nation = 0; nation < Nations; ++nation) {
        auto& row = *list->Data(nation)->Get<D_Canvas>("ItemCanvas.Item");
        row.Text("LabG", _nationName(nation));
        row.Get("NColor")->setColor(Colours[nation]);
        row.Click("CheckBox", [this, nation] { _chooseNation(nation); });
    }
    // The rows have just been built, so the tick is set again for the nation chosen before.
    _chooseNation(m_curNation);
}

void MapEdit::_chooseNation(i32 nation) {
    m_curNation = nation;
    for (i32 row = 0; row < Nations; ++row)
        Get<D_ListBox>("#InternationalBox")->Data(row)->Visible("ItemCanvas.Item.CheckBox.Check", row == nation);
}

void MapEdit::_refreshNationAreaSUM() {
    // All cells start as belonging to no nation, and each valid entry moves one of them. With 100
    // cells and 7 entries for nation 1, the counts are 93 and 7. Entries with other numbers stay
    // under 0.
    std::array<i32, Nations> cells{grid().count()};
    for (const auto& [cell, nation] : world()->GetMapEdit_NationList())
        if (nation >= 1 && nation < Nations) ++cells[size_t(nation)], --cells[0];
    for (i32 nation = 0; nation < Nations; ++nation)
        Get<D_ListBox>("#InternationalBox")->Data(nation)->Text("ItemCanvas.Item.LabN", "%d", cells[size_t(nation)]);
}

void MapEdit::_showArea(i32 cell, i32 nation, u8 opacity) {
    constexpr float Part = 0.95f;
    if (!nation) return m_areas->Set(cell, nullptr);
    auto& sprite = m_textures["map/area.png"];
    // The area's picture shares m_textures with the lands. A change of sheet clears that map, so
    // the sprite is made again when it is next needed.
    if (!sprite) sprite = Sprite::create("map/area.png");
    const engine::Size size = sprite->getContentSize();
    const auto [x, y] = grid().GetMapCellXY(cell);
    sprite->setColor(Colours[nation > 0 && nation < Nations ? nation : 0]);
    sprite->setOpacity(opacity);
    // Filling 95% of the cell leaves a gap between neighbours. A picture 50 wide on a cell 100
    // wide is scaled by 1.9. The lower limit of 1 avoids a division by zero.
    sprite->setScaleX(Part * float(grid().CellWidth) / std::max(size.width, 1.f));
    sprite->setScaleY(Part * float(grid().CellHeight) / std::max(size.height, 1.f));
    sprite->setPosition(grid().GetCellPoint(x, y));
    m_areas->Set(cell, sprite);
}

// A cell that is taken from its nation stays visible until the finger is lifted.
void MapEdit::_fullEnclosure(i32 cell) {
    // Counts the first touch of a cell in a stroke; later ones would draw the same thing again.
    if (!m_tempEnclosures.try_emplace(cell, m_curNation).second) return;
    _showArea(cell, m_curNation ? m_curNation : world()->GetMapEdit_NationValue(cell), Pale);
}

void MapEdit::fullTempEnclosure() {
    if (m_tempEnclosures.empty()) return;
    auto& nations = world()->GetMapEdit_NationList();
    for (const auto& [cell, nation] : std::exchange(m_tempEnclosures, {})) {
        // No nation is stored as a missing entry, never as 0.
        if (nation)
            nations[cell] = nation;
        else
            nations.erase(cell);
        // A starting place keeps the nation of its cell, so it has to change along with the area.
        if (i32* start = Find(world()->GetMapEdit_BornList(), cell)) *start = nation;
        _showArea(cell, nation, 255);
    }
    _refreshNationAreaSUM();
}

// ---- starting places

void MapEdit::_onTouchCSCell(bool adds, i32 cell) {
    auto& births = world()->GetMapEdit_BornList();
    // try_emplace refuses a cell that is already a starting place, so it doesn't get a second
    // star.
    if (adds && births.try_emplace(cell, world()->GetMapEdit_NationValue(cell)).second) _showBirth(cell);
    if (adds || !births.erase(cell)) return;
    // Takes the star out of the map and off the layer together, so that no pointer to it is left
    // behind.
    if (const auto star = m_birthSprites.extract(cell)) star.mapped()->removeFromParent();
}

void MapEdit::_showBirth(i32 cell) {
    constexpr float Size = 2;
    const auto [x, y] = grid().GetMapCellXY(cell);
    Sprite* star = Sprite::create("ui/res/star_72_74.png");
    star->setColor({255, 0, 0});
    star->setScale(Size);
    star->setPosition(grid().GetCellPoint(x, y));
    star->runAction(engine::act::forever(
        engine::act::sequence({engine::act::scaleBy(1, 1), engine::act::scaleBy(1, -1)})));  // the sprite turns over
    m_birthLayer->addChild(star);
    m_birthSprites[cell] = star;
}

// ---- decorations

Sprite* MapEdit::_showDecoration(const MapEdit_Data& decoration, u8 opacity) {
    Sprite* sprite = Sprite::createWithFrameName(m_framePrefix + decoration.File + ".png");
    sprite->setPosition(float(decoration.X + decoration.SkewingX), float(decoration.Y + decoration.SkewingY));
    sprite->setRotation(decoration.Rotate);
    sprite->setScaleX(decoration.ScaleX);
    sprite->setScaleY(decoration.ScaleY);
    sprite->setOpacity(opacity);
    // The order is the negative height: y 300 gives -300 and y 100 gives -100, so a decoration
    // lower on the map is drawn over one behind it.
    m_decorateLayer->addChild(sprite, -int(sprite->getPositionY()));
    return sprite;
}

void MapEdit::_fullDecorateTexture(Point at) {
    if (m_selectedPalette.empty()) return;
    m_tempDecorate = _newEntry();
    m_tempDecorate->File = Decorations[size_t(_pickTexture())];
    // A decoration belongs to no cell; X and Y hold its place, with fractions cut off.
    m_tempDecorate->CellX = m_tempDecorate->CellY = -1;
    m_tempDecorate->X = int(at.x);
    m_tempDecorate->Y = int(at.y);
    // Sprites and stored decorations share their index. Until the finger is lifted there is one
    // sprite more, at the back, which belongs to m_tempDecorate.
    m_decorateSprites.push_back(_showDecoration(*m_tempDecorate, Pale));
}

// Removes the decoration at this point that was placed last.
void MapEdit::_delDecorateTexture(Point at) {
    for (size_t i = m_decorateSprites.size(); i--;) {
        if (!m_decorateSprites[i]->boundingBox().contains(at)) continue;
        m_tempDecorateMarks.insert(i);
        // Stops at the first hit. While the finger stays on this decoration, those beneath it are
        // not marked.
        return m_decorateSprites[i]->setOpacity(Pale);
    }
}

void MapEdit::_dropDecorations() {
    for (size_t marked : std::exchange(m_tempDecorateMarks, {})) m_decorateSprites[marked]->setOpacity(255);
    if (!std::exchange(m_tempDecorate, {})) return;
    // The sprite at the back belongs to the decoration that was being placed, which the world's
    // list doesn't have yet.
    m_decorateSprites.back()->removeFromParent();
    m_decorateSprites.pop_back();
}

void MapEdit::_endDecorations() {
    auto& decorations = world()->GetMapEdit_DecorateList();
    if (const auto placed = std::exchange(m_tempDecorate, {})) {
        // The new entry goes to the end of the list, which gives it the index that its sprite
        // already has.
        decorations.push_back(*placed);
        m_decorateSprites.back()->setOpacity(255);
    }
    const std::set<size_t> marks = std::exchange(m_tempDecorateMarks, {});
    // Goes from the highest index down, because erasing shifts what follows. With marks 2 and 5,
    // removing 5 first leaves 2 where it was. Both lists lose the same index and so stay in step.
    for (auto mark = marks.rbegin(); mark != marks.rend(); ++mark) {
        m_decorateSprites[*mark]->removeFromParent();
        m_decorateSprites.erase(m_decorateSprites.begin() + i64(*mark));
        decorations.erase(decorations.begin() + i64(*mark));
    }
}
