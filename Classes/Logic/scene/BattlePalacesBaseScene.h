#pragma once
#include "Classes/Logic/GuildWar/GVGMapMarch.h"
#include "Classes/Logic/GuildWar/WorldGrid.h"
#include "Classes/Logic/scene/IScene.h"
#include "engine/Label.h"

enum E_Manor { Manor_Own, Manor_Foreign, Manor_Friend };  // the owner's colour on a plot

// The map of a guild war: a diamond of floors, the buildings and events on them, and the marches over it. Floors are
// made, area by area, when they come into view. What is drawn over a plot is a mark; a plot has one mark of each kind.
class BattlePalacesBaseScene : public IScene {
  public:
    // What differs between the two worlds
    struct World {
        int map;             // number in the list of maps
        const char* floors;  // how the file names of the floors' pictures begin
        const WorldGrid& grid;
        float minZoom, maxZoom, zoom;             // maxZoom 0: as the map's file says; then all grow with the window
        float grass = 1, colours = 1, frame = 1;  // how much larger than the floors' scale these pictures are drawn
        float frameX = 2;                         // how far beside its plot the frame stands
        struct {
            float scale, x, y;
        } fence;                          // around a protected plot
        float light, fight;               // a protected city's light: how large; a fight's pictures: their seconds
        engine::Point mountains, clouds;  // how far the lines around the world stand outside of its borders
        float cloudGap = 0;               // between the ends of two lines of clouds
        bool raisesColours = false;       // owners' colours lie over buildings
        engine::Point inset{};            // in floors: by how much less the view may leave the map
    };
    explicit BattlePalacesBaseScene(const World& world);
    ~BattlePalacesBaseScene() override;
    void Init();
    void ResetAll() override;
    void OnFrame(float seconds) override;
    void UpdateTime();  // once a second, for countdowns
    void CreateMaps(int centre);

    engine::Handler<void(int floor, int x, int y)> touched;  // x and y: on the screen

    // ---- floors and points on the map
    engine::Point GetFloorPoint(int floor) const;
    int GetFloorID(engine::Point point, bool nearest = false) const;  // 0: no floor is there
    int GetCentreFloor() const;
    engine::Point GetScreenPoint(int floor) const;

    // ---- the view
    void DoMapTouchedCell(int floor);
    void LocationFloorId(int floor, bool tapAfter);
    void FollowKnight(int path);
    void StopFollowKnight() { m_followed = -1; }
    void HideHighlightEffect();
    void PlaySurroundingEffect(int floor);

    // ---- marches
    int AddMarchAction(const std::shared_ptr<GVGMapMarch>& march, const std::string& name);
    void ClearPaths();
    size_t GetPathCount() const { return m_paths.size(); }
    engine::Node* GetKnight(int path) const;

    // ---- marks
    void SetGuildFloor(int floor, E_Manor manor, const std::string& name, int city);
    void UpdateBuildingsInfoNode(int floor, const std::string& name, int level, int troops);
    void CreateGuildName(int floor, const std::string& alliance, int troops, bool isEnemy);
    void RemoveGuildName(int floor);
    void CreateManor(E_Manor manor, int floor);
    void RemoveManor(int floor) { _drop(Mark_Manor, floor); }
    void CreateFightEffect(int floor);
    void RemoveFightEffect(int floor) { _drop(Mark_Fight, floor); }
    void CreateGuardEffect(int floor, bool isEnemy, const std::string& name);
    void RemoveGuardEffect(int floor) {
        _drop(Mark_Guard, floor);
        _drop(Mark_Banner, floor);
    }
    void CreateProtectEffect(int floor, bool isEnemy);
    void RemoveProtectEffect(int floor) {
        _drop(Mark_Protection, floor);
        _drop(Mark_FarFence, floor);
    }
    void CreateProtectShieldEffect(int floor);
    void CreateAbandonTime(int floor, u32 seconds);
    void RemoveAbandonTime(int floor) { _drop(Mark_Abandoned, floor); }
    void CreateOccupying(int floor);
    void RemoveOccupying(int floor) { _drop(Mark_Contested, floor); }
    void CreateTriangle(int floor);
    void RemoveTriangle(int floor) { _drop(Mark_Label, floor); }
    void RefreshView();  // shows what lies in the view

  protected:
    enum E_Mark {
        Mark_Manor,
        Mark_Protection,
        Mark_FarFence,  // what stands behind the protected building
        Mark_Guard,
        Mark_Banner,  // with the guard's name
        Mark_Fight,
        Mark_Sign,  // the plot's name, level, garrison and owner
        Mark_Label,
        Mark_Shield,
        Mark_Abandoned,
        Mark_Contested,
        Mark_Count
    };
    enum E_Layer {
        Layer_Surface,
        Layer_Grass,
        Layer_Colours,
        Layer_Fields,
        Layer_Pictures,
        Layer_Border,
        Layer_Paths,
        Layer_Knights,
        Layer_Lights,
        Layer_Signs,
        Layer_Count
    };
    static constexpr int Top = 1 << 20;  // depth above everything that is sorted by its place on the map
    static constexpr engine::Point KnightsPicture{0, 30};  // from his place on the map

    virtual int _cityOf(int floor) const = 0;                        // the building in the map's data; 0: none
    virtual engine::Point _pointOf(WorldGrid::Cell cell) const = 0;  // measured from the middle
    virtual WorldGrid::Cell _cellAt(engine::Point point) const = 0;
    virtual void _adjust(engine::Sprite&, int /*floor*/) const {}          // adapts a building's picture
    virtual std::string _signOf(int /*floor*/) const { return ""; }        // a picture beside the building's name
    virtual int _touchedFloor(int floor) const { return _mainOf(floor); }  // 0: the floor can't be touched
    virtual int _sideOf(const GVGMapMarch& march) const = 0;               // 0 own, 1 enemy, 2 ally
    // Mountains and clouds stand in lines from both sides of the world to its upper and its lower corner.
    struct Border {
        int x = 0, y = 0, step = 0, rise = 0;  // as the map's file has them
    };
    virtual void _clear();

    int _mainOf(int floor) const;  // the main floor of a building that covers several
    bool _isLarge(int floor) const { return m_covered.contains(floor); }
    engine::Point _at(int floor) const { return _pointOf(m_world.grid.cell(floor)); }
    // An empty mark at its floor; it replaces the former one. above: the picture of the floor itself
    engine::Node* _mark(E_Mark kind, int floor, E_Layer layer, int above = 0);
    void _drop(E_Mark kind, int floor);
    // Repeats for ever.
    static void _play(engine::Sprite& sprite, const char* frames, int first, int count, float seconds);
    static void _addShadow(engine::Node& knight);
    bool _isInView(engine::Point point, engine::Size size) const;

    struct Skew {
        engine::Point by;
        float zoom = 0;
    };
    const World& m_world;
    engine::Point m_middle;
    engine::Size m_cell, m_land;  // m_land: distances of the tiles under the map; 0: it has none
    float m_floorScale = 1;
    std::map<std::string, Skew> m_skews;
    Border m_mountains, m_clouds;
    std::map<int, int> m_covered;  // by floor: the main floor of its building
    std::array<engine::Node*, Layer_Count> m_layers{};

  private:
    struct Sign {
        std::string name, alliance, icon;
        int level = 0, troops = 0;
        bool isEnemy = false;
        bool operator==(const Sign&) const = default;
    };
    struct Path {
        std::shared_ptr<GVGMapMarch> march;
        int side = 0, target = 0, total = 1, group = 0;
        float left = 0;
        engine::Node *rider = nullptr, *marker = nullptr;  // rider: the name and the time, which stand over all cities
        engine::Node* horse = nullptr;                     // the knight's picture and his shadow
        engine::Sprite *knight = nullptr, *clock = nullptr;
        engine::BitmapLabel* time = nullptr;
        std::vector<engine::NineSlice*> lines;  // lines of this leg and of the next ones
    };

    struct Area {
        void remove() const;
        engine::Node* grass = nullptr;
        std::vector<engine::Node*> buildings;
    };
    void _readConfig();
    void _addLand();
    using Lines = std::array<std::pair<engine::Point, engine::Point>, 4>;
    Lines _linesAround(const Border& border, engine::Point outside, int rise) const;
    void _addBorders();
    void _cover(int floor);
    void _showAreas();
    void _makeArea(Area& area, WorldGrid::Cell first);
    void _addBuilding(Area& area, int floor);
    void _changeSign(int floor, const std::function<void(Sign&)>& change);
    void _drawSign(int floor, const Sign& sign);
    void _show(E_Mark kind, int floor, engine::Node* mark);
    void _highlight(int floor);
    void _showManor(int floor);

    void MapTouched(int area, int x, int y, INode* node);
    bool OnTouchDown(int x, int y);
    bool _touchKnight(engine::Point point);
    void _keepInside();
    void _watchView(float seconds);
    void _arrive();

    void _placePath(Path& path);
    void _turnKnight(Path& path, float heading);
    static void _showTime(const Path& path);
    void _removePath(int path);

    std::array<std::map<int, engine::Node*>, Mark_Count> m_marks;
    std::map<int, Sign> m_signs;
    std::map<int, u32> m_abandonEnds;
    std::map<int, Area> m_areas;  // areas in view, by their first floor
    std::set<int> m_camps;
    std::map<int, Path> m_paths;
    int m_followed = -1;
    engine::Node* m_highlight = nullptr;
    int m_highlighted = 0;       // the floor that is highlighted; 0: none
    engine::Point m_offset;      // the last offset of the view
    engine::Point m_restOffset;  // offset at which the player chose something
    float m_zoom = 0;
    float m_resting = 0;  // seconds since the view last moved
    bool m_isDragged = false;
    bool m_isLocating = false;  // the view is on its way to a floor
    bool m_hasArrived = false;  // there, and the player hasn't moved the view since
    int m_tapAfter = 0;
    bool m_isOutdated = false;  // true: what is in view has to be shown anew
};
