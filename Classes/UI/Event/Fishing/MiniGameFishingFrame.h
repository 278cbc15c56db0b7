#pragma once
#include "Classes/DBC/StaticDB_Fishing.h"
#include "Classes/Net/NetCenter/FishingHandler.h"
#include "Classes/UI/Common/BaseFrame2.h"
#include "engine/Geometry.h"

class D_Canvas;
class D_Image;
class D_ProgressEx;

// A dive of The long line. The sea passes from right to left while the hook goes deeper: first fast and unharmed, then
// slowly, when each fish that it touches uses up a protection. On the way back the hook catches the fish that it
// touches, as long as it has room. The player moves it up and down.
class MiniGameFishingFrame : public BaseFrame2 {
  public:
    static inline Single<MiniGameFishingFrame> m_pThis;
    MiniGameFishingFrame() : BaseFrame2("MiniGameFishingFrame.xml", Frame_Centred | Frame_HoldsNotices) {}
    using BaseFrame2::Show;
    void Show(const MSG_RESP_AC_DIVE_FISH_OPERATE* start, bool animated);
    void Close(bool animated) override;
    void ResetRequest() { m_awaitsResult = false; }
    void OnClickButtonClose(D_Control*);  // asks whether the player gives up; meanwhile the game waits

  private:
    // A fish or another thing that swims in a row of its own.
    struct Swimmer {
        const T_MiniGame_FishingElement* element;
        D_Canvas* canvas;
        D_Image* picture;
        float height;  // height of its middle
        bool sinks;
        float trace = 0;  // how far it may still follow the hook
        bool isBumped = false;
    };
    using Swimmers = std::map<int, Swimmer>;  // by row

    void _initUI() override;
    void _initData() override;
    void _update(float dt);

    // ---- the course of a game
    void _initGame();
    void _initSeasonImages();
    void _startGame();
    void _onStartHookAnimCallback();
    void _gameOver();
    void _onEndHookAnimCallback();
    void _sendResult();
    void _quit();
    int _convertCM2PX(int centimetres) const { return int(float(centimetres) * m_pixels); }

    // ---- the sea and the hook: MiniGameFishingFrame_Sea.cpp
    void _scroll(float dt);
    void _keepGroundInView();
    void _turn();
    int _speedDown(float depth) const;
    void _autoMoveBg();
    void _updateHook(float dt);
    void _onFishingTouchDown(int, int x, int y, D_Control*) { _steer({float(x), float(y)}, true); }
    void _onFishingTouchMove(int, int x, int y, D_Control*) { _steer({float(x), float(y)}, false); }
    void _steer(engine::Point touch, bool glides);
    void _fillOtherParts();
    bool _isProtectOver() const { return m_usedProtections >= m_protections; }
    bool _isFishFull() const { return m_load >= m_capacity; }

    // ---- what swims: MiniGameFishingFrame_Fish.cpp
    void _createElements(int deepest);  // centimetres
    void _create(Swimmers& swimmers, const StaticDB::FishingRows& rows);
    void _shine(const T_MiniGame_FishingElement& fish, D_Control& place);  // lights up a rare fish
    void _initFishTraceDistance();
    void _updateFishes(float dt);
    void _swim(Swimmer& fish, float dt) const;
    bool _notices(const Swimmer& fish) const;
    void _checkCollision();
    void _bump(Swimmer& swimmer);
    bool _catch(const Swimmer& swimmer);
    engine::Rect _hookRect() const;
    void _refreshItemProtect(bool use);
    void _refreshItemFishHook();

    // ---- gauge, counts and tips: MiniGameFishingFrame_Signs.cpp
    void _refreshProgress();
    void _updateTips();
    void _showTip(D_Canvas& tip, float metres, const Swimmer& fish);
    void _updateCanvasDark();
    void _playLightEffect();

    D_Canvas *m_world = nullptr, *m_background = nullptr, *m_scene = nullptr, *m_front = nullptr, *m_hook = nullptr;
    D_Canvas *m_elements = nullptr, *m_dark = nullptr, *m_light = nullptr, *m_tip = nullptr, *m_tipGo = nullptr;
    std::array<D_Control*, 3> m_tiles{};  // tiles of the background, from left to right
    float m_topY = 0, m_gaugeY = 0;       // where the upper bar and the gauge stand when they are in sight
    float m_throwX = 0;                   // where the cat's hook begins

    MSG_RESP_AC_DIVE_FISH_OPERATE m_start{};
    const T_MiniGame_FishingLevel* m_sea = nullptr;
    float m_pixels = 1, m_backgroundRatio = 0;  // pixels to a centimetre; the background's speed, 1: as the world
    int m_fast = 0, m_slow = 0, m_brake = 0;    // pixels a second; m_brake: pixels a second, each frame
    int m_interval = 1, m_surface = 0;          // pixels
    int m_deepest = 0, m_unharmed = 0;          // pixels: where the hook turns, and where fishing begins
    int m_speed = 0;                            // below 0: the hook goes deeper
    bool m_isPlaying = false, m_awaitsResult = false;
    int m_protections = 0, m_usedProtections = 0, m_load = 0, m_capacity = 0;
    int m_best = 0, m_metres = -1;  // the deepest depth so far, and the depth that the gauge shows
    Swimmers m_fishes, m_sundries;
    std::vector<u8> m_caught;

    enum E_Dark { Dark_Before, Dark_Down, Dark_Below, Dark_Up, Dark_After };
    E_Dark m_darkness = Dark_Before;
    std::optional<float> m_nextLight;
    int m_rareStars = 4;  // a tip tells of fish that have at least so many stars
};
