#pragma once
#include "Classes/UI/Common/BaseFrame.h"
#include "map/INode.h"

// A test game: the player moves a figure with a joystick, and monsters follow it and hurt it when they touch it.
class TestGameFrame : public BaseFrame {
  public:
    static inline Single<TestGameFrame> m_pThis;
    TestGameFrame() : BaseFrame("TestGameFrame.xml", Frame_Centred) {}
    void Update(float seconds);

    engine::Point GetRolePosition() const;
    int GetHitPoints() const { return m_role.hp; }
    int GetMonsterCount() const { return int(m_monsters.size()); }

  private:
    struct T_MonsterTestData {  // for monsters and for the figure
        engine::Ptr<INode> node;
        int hp = 0, damage = 0, facing = -1;
        float speed = 0;  // distance in a frame
        engine::Size size{10, 10};
    };
    void _initUI() override;
    void _initData() override;
    void _initMap();
    void _createRole();
    void _restart();

    void _batchCreateMonster();
    void _createMonster(int kind, engine::Point at);
    void _follow(T_MonsterTestData& monster);
    bool _touches(const T_MonsterTestData& monster) const;
    void _walk(T_MonsterTestData& walker, engine::Point direction);

    void _down(int, int x, int y, D_Control*);
    void _move(int, int x, int y, D_Control*);
    void _up(int, int x, int y, D_Control*);
    void _placeKnob(engine::Point offset);

    T_MonsterTestData m_role;
    std::vector<T_MonsterTestData> m_monsters;
    int m_wave = 0;
    float m_untilWave = 0;  // seconds until the next wave
    bool m_isHeld = false;
    engine::Point m_home, m_start, m_direction;  // places of the joystick; m_direction has length 1, or 0
};
