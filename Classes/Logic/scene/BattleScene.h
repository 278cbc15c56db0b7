#pragma once
#include "Classes/Logic/scene/BaseScene.h"

// An opponent's city or another battlefield: the player sends troops and spells by touching the map, and the playback
// shows the battle.
class BattleScene : public BaseScene {
  public:
    void Init(int map);
    void ChangeMap(int map);
    void ResetAll() override;
    void Reshow() override;

    void AddBuilding(Building* building, bool isNew = false) override;
    // The value of the defence grid at a point of the map; 255 outside the map. A point beyond the map's border counts
    // as the nearest cell.
    using BaseScene::GetCellValue;
    u8 GetCellValueByPosion(int& x, int& y, bool clamps);

    void AddMagic(int id, int level, int x, int y);
    void AddMagicForReplay(int id, int level, int x, int y);
    INode* AddMagicNodeForReplay(int id, int level, int x, int y);
    void PlaySendSoldierEffect(int x, int y);

  protected:
    virtual void MapTouched(int area, int x, int y, INode* node);
    virtual void OnMapEnter(engine::Node*);

  private:
    bool MapTouchDown(int x, int y);
    void _look(INode* node);

    bool m_mapEntered = false;  // until the next Reshow
};
