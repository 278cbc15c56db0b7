#pragma once
#include <optional>

#include "Classes/DBC/StaticDB_Thorns.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "engine/Sprite.h"
#include "map/NormalMap.h"

class CellPictures;

enum e_MapEdit_FullType : int { Full_ResourceLand, Full_BuildingLand, Full_GateLand, Full_Decorate };

enum e_MapEdit_ModeType : int {
    Mode_Select,
    Mode_Full,
    Mode_Drag,
    Mode_Del,
    Mode_International,  // the nation that owns a cell
    Mode_CSAdd,          // a starting place of alliances
    Mode_CSDel,
};

// The editor for the map of the War of Nations: its grid, lands, buildings and gates, the nations' areas, the
// alliances' starting places, and decorations. What a finger paints or marks is pale until the finger is lifted, and
// dropped if the finger leaves the map.
class MapEdit : public BaseFrame2 {
  public:
    static inline Single<MapEdit> m_pThis;
    MapEdit() : BaseFrame2("MapEdit.xml") {}
    void Show() override;
    void Update(float);
    bool KeyBackClick() override;

    NormalMap* GetMap() const { return m_mapView; }
    engine::Point GetScreenPoint(i32 x, i32 y) const;  // the cell's middle
    void MoveTo(engine::Point point);                  // moves this point of the map into the middle of the view

  private:
    static constexpr u8 Pale = 100;  // opacity of what the finger paints or marks
    static constexpr std::array Decorations{"mountains1", "mountains2"};
    static StaticDB_Thorns* world() { return StaticDB_Thorns::m_pThis; }
    static const MapEdit_MapXML& grid() { return world()->GetMapEdit_MapXML(); }
    void _initUI() override;
    void _initData() override;
    void _bindButtons();
    void _bindLayers();
    void _refresheFullType(e_MapEdit_FullType type);
    void _refresheModeType(e_MapEdit_ModeType mode);
    void _changeRange(int by);
    int _number(const char* box);
    float _real(const char* box);  // 0 if the box holds no number
    void _type(const char* box, const std::string& text);

    // ---- the view
    void _initMapView();
    void _placeMapView();
    void _refreshMap();  // uses the typed size of the grid
    void _showMap();
    void _drawCell();
    void addLineSubline(engine::Point from, engine::Point to);
    void _drawNumber(int number, engine::Point at, bool isRow);
    void refreshMapTexture();
    void refreshMapBG();
    engine::Point _middle() const;  // the point of the map in the middle of the view
    void _slide(int, int x, int y, D_Control* track);

    // ---- touches
    bool _mapTouchBegan(int x, int y);
    bool _mapTouchMove(int x, int y);
    void _mapTouchedUp();
    void _touch(engine::Point at, bool begins);
    void _dropStroke();
    template <class F>
    void _eachInRange(i32 cell, F visit);  // calls `visit` for the cells under the brush

    // ---- lands
    engine::Sprite* _texture(const std::string& name);  // to be placed and shown by the caller; null: none of that name
    bool _showLand(const MapEdit_Data& land, u8 opacity = 255);
    void _redraw(i32 cell);  // draws the cell as it was saved last
    MapEdit_Data _newEntry();
    void _fullLandRange(i32 cell);
    void _fullLandTexture(i32 cell, const MapEdit_Data& look);
    bool _claimAround(i32 cell);
    void fullTempLands();
    void _delLandTexture(i32 cell);
    void deleteTempLands();
    void _uncover(const std::set<i32>& centres);
    void _onAllFullOneFloor();

    // ---- the selected cell
    void onSelectCell(i32 cell);
    void onUpdateCellData();

    // ---- decorations, areas and starting places
    engine::Sprite* _showDecoration(const MapEdit_Data& decoration, u8 opacity);
    void _fullDecorateTexture(engine::Point at);
    void _delDecorateTexture(engine::Point at);
    void _dropDecorations();
    void _endDecorations();
    void _fullEnclosure(i32 cell);
    void _showArea(i32 cell, i32 nation, u8 opacity);
    void fullTempEnclosure();
    static std::string _nationName(i32 nation);
    void _initNations();
    void _chooseNation(i32 nation);
    void _refreshNationAreaSUM();
    void _onTouchCSCell(bool adds, i32 cell);
    void _showBirth(i32 cell);

    // ---- the palette
    void _refreshTexturePath();
    void _refreshTextureList();
    void _fillTexture(D_Canvas& cell, int index);
    std::string _textureName(i32 city, bool even) const;
    int _paletteSize() const;
    int _pickTexture();  // chooses one of the selected textures by chance, by their weights
    D_Canvas* _textureCell(int index);
    void _bindPalette();
    void _select(int index, bool selected);
    void _setWeight(int index, int weight);
    void _openWeightBox(int index);
    void _closeWeightBox();

    // ---- the count
    void onStatisticsData();
    void onStatisticsInit();

    // ---- files
    static std::string _words(int text);  // in English where the text table lacks them
    static void _tell(int text);
    std::optional<std::string> _file();  // the typed name, without an ending; none: no valid name, which was said
    void _readMapXML();
    void _saveWriteIn();
    void _noteSaved();                                               // the drawn map is saved now
    void _askUnlessSaved(int question, std::function<void()> step);  // asks before unsaved changes are lost

    e_MapEdit_FullType m_curFullType = e_MapEdit_FullType(-1);
    e_MapEdit_ModeType m_curModeType = e_MapEdit_ModeType(-1);
    i32 m_curNation = 0, m_selectedCellId = 0;
    size_t m_saved = 0;  // hash of the saved map, to find unsaved changes

    engine::Ptr<NormalMap> m_mapView;
    engine::Rect m_canvas;  // the view's place in the window
    CellPictures *m_lands = nullptr, *m_areas = nullptr;
    engine::Node *m_lineLayer = nullptr, *m_numberLayer = nullptr, *m_decorateLayer = nullptr, *m_birthLayer = nullptr,
                 *m_bgLayer = nullptr;
    engine::Sprite* m_selectArrow = nullptr;
    std::vector<engine::Sprite*> m_decorateSprites;  // in the order of the decorations
    std::map<i32, engine::Sprite*> m_birthSprites;

    struct Skew {
        engine::Point by;
        float zoom;
    };
    std::map<std::string, Skew> m_skews;  // offsets and scales of some textures on their cells
    std::map<std::string, engine::Ptr<engine::Sprite>> m_textures;  // textures used so far
    std::string m_framePrefix;
    std::map<int, std::vector<i32>> m_paletteCityIds;  // by fill type
    std::set<int> m_selectedPalette;
    std::map<int, std::map<int, int>> m_paletteWeights;  // by fill type and place
    int m_weightIndex = -1;

    // What the finger has painted or marked since it touched the map.
    bool m_touchActive = false;
    i32 m_touchedCell = 0;  // the cell that will be selected, or become a starting place or lose it
    std::map<i32, MapEdit_Data> m_tempLandData;
    std::map<i32, i32> m_pendingOccupy;  // cells around new buildings, with the buildings' middle cells
    std::set<i32> m_tempLandMarks;
    std::map<i32, i32> m_tempEnclosures;
    std::optional<MapEdit_Data> m_tempDecorate;
    std::set<size_t> m_tempDecorateMarks;
};
