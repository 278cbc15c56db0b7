#pragma once
#include "Classes/Logic/scene/BattleScene.h"

namespace engine {
class NineSlice;
class Sprite;
class SpriteBatch;
}  // namespace engine

// The field of the Battle of Cards: a frame on the ground shows how far ahead the player may play cards. It covers some
// of 24 columns, and moves on as enemy buildings fall.
class UnearthlyBattleScene : public BattleScene {
  public:
    void Init(int map);

    // ---- where cards may be played
    void SetRangeNumber(float x, bool animated);  // the frame's right edge, on the map
    bool ChkIsRangeing(float x, float y) const;
    bool ChkMagicIsRangeing(float x, float y) const;  // true: the point lies in one of the field's columns
    void SetShowDefenseView(bool shown);              // shows the floors inside the frame
    engine::Point GetPathPoint(int column, int row) const;
    void _createColorFloor(i16 column, i16 row, bool isRed);

    void CreateEnergyNum(int cost, float x, float y);  // a card's cost rises from the point
    bool ChangeSceneView();                            // switches between near view and whole map; true: the whole map

    void Reshow() override {}

  protected:
    void MapTouched(int area, int x, int y, INode* node) override;
    void OnMapEnter(engine::Node*) override;

  private:
    static constexpr u8 Columns = 24, Rows = 6;
    engine::Size _floorSize() const;  // size of a floor as drawn
    engine::Rect _frameRect() const;
    void _showFloors();
    void _addFloor(int column, int row);
    void _stretch();
    engine::Sprite* _floor() const;

    engine::Ptr<engine::Node> m_base;
    engine::NineSlice* m_frame = nullptr;
    engine::SpriteBatch *m_floors = nullptr, *m_colorFloors = nullptr;
    std::map<int, engine::Sprite*> m_floorOf;  // by column + 24 * row
    float m_scale = 1;                         // the scale of the floors
    u8 m_range = Columns, m_steps = 0;
    float m_change = 0;  // change of the frame's width in each step
    bool m_showsAll = false;
};
