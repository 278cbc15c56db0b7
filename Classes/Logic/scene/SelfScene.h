#pragma once
#include "Classes/Logic/scene/BaseScene.h"
#include "map/ModifyableMap.h"

class Building;
class D_Canvas;
class D_Control;
class D_Label;
class PlayerBase;
class WallNode;
struct AltarSign;
struct PlaceMode;

// Places around the city that lead to other parts of the game: the areas of the home map.
enum E_Place : int {
    Place_Battles = 1,
    Place_TaskBoard = 2,
    Place_Teams = 3,
    Place_Campaigns = 4,
    Place_Friendship = 5,
    Place_Festival = 6,
};

// The player's city: its buildings are tapped, moved, placed and watched. Other cities derive from this class.
class SelfScene : public BaseScene {
  public:
    enum E_Owner { Owner_User = 0, Owner_Editor = 1, Owner_WorldBoss = 2, Owner_Alliance = 3 };
    explicit SelfScene(E_Owner owner = Owner_User);
    ~SelfScene() override;

    // ---- the map
    int Init(int map);          // returns the number of pieces to load
    bool LoadMap(int& pieces);  // true: all pieces are loaded
    int ChangeMap(int map, bool loadAll);
    void ResetAll() override;
    ModifyableMap* GetMap() const { return static_cast<ModifyableMap*>(GetMapLayer()); }
    void MapTouched(int area, int x, int y, INode* node);
    void SetBuilding78Visible(bool visible);  // the sign for the open way to the Sand Table

    // ---- buildings
    void AddBuilding(Building* building, bool isNew) override;
    void RemoveBuilding(Building* building);
    void ReplaceBuilding(Building* building, INode* old);
    void ReplaceBatchBuilding(const std::vector<Building*>& buildings);
    bool ReplaceNode(Building* building);  // moves the node to the building's cell
    void ClearBuildings();
    INode* GetErrorNode(Building* building) const;  // the node of a building whose cells are taken
    void ClearErrorNode() { m_errorNodes.clear(); }
    void UpdateSoldierLevel(int soldier, u8 level);

    // ---- moving
    void MoveNode(INode* node);
    void NodeMoveEnd(bool showDefence);  // ends any move or placement
    void LetGo(bool showDefence);        // as well, and nothing is selected any more
    void RefreshSelectedStatus(Building* building);
    void SetEllipseBase(INode* node, Building* building);

    // ---- walls in a line
    void SelectAllWall();
    void LetGoOfLine(Building* wall);  // does nothing if the wall isn't in the selected line
    bool RotateSelected();             // true: the turned line has room
    std::vector<Building*> GetWallArray() const;
    virtual void OnSelectAllWallEnd();

    // ---- placing a new building
    bool TestAddBuilding(int baseId, int area, int x, int y);  // x and y -1: the scene finds a place
    engine::Point FindCellPos(int baseId);                     // (-1, -1): there is no room
    void DoBuildingCreate();
    void CancelTestAddBuilding();
    void ContinuouslyBuild(u16 baseId, u16 x, u16 y);  // offers the next building beside the last one
    bool IsOnBuilding() const;
    INode* GetTestAddNode() const { return m_testNode; }
    D_Control* GetConfirmButton() const;  // the button that confirms the placement

    // ---- signs over buildings. Code that changes what a sign shows calls the sign's refresh.
    void UpDate(float seconds);  // once a second
    void UpdateAllTip();
    void SetBuildingGainres(Building* building);  // something can be collected from the building
    void UpdateBuildingProgress(Building* building);
    void UpdateBuildFree(Building* building);  // the building's job can be finished for free
    void RemoveBuildFree(Building* building);
    void UpdateBarrackSpace(Building* building);
    void UpdateTraining();
    void UpdateHeroSiteSpace(Building* building);
    void UpdatePropRoomSpace();
    void UpdateRacingFight();
    void UpdateChallengeConsoritaBoss(Building* building, bool show);
    void UpdateDefensiveBattleTip();
    void UpdateTeamDungeonTip();
    void UpdateSandTableTip();
    void UpdateSoulArmsTip();
    void UpdateBuildPandoraNumber(int number);
    void UpdateNpcGoblin();  // a goblin has news
    void UpdateGoblinBuildingGainres(Building* hut, bool show);
    void RemoveBuildPandoraNumber();
    void UpdateHeroAltar();
    void UpdateTrainingCampHeroSynthesis();
    void UpdateCityCenterTip();
    void UpdatePetHouse();
    void UpDateSmithyTask();
    void UpdateHeroCampBuilding();
    void SetDialNodeStatus(int status);  // 2: a reward waits
    void SetBulletinBoardStatus(int status);
    void SetFestivalNodeStatus(bool show);
    INode* GetPlaceButton(int node) const;  // null: the place isn't open
    void TeamButtonClose();                 // closes the button of the modes for teams
    void HeroAltarStateClear() { m_seenAltarStates.clear(); }
    void VisitPlace(int area);  // as if the player had touched the place, whatever buttons are open
    void PickUpTeam() { VisitPlace(Place_Teams); }
    bool _onImgCheckClick(D_Control*);

    // ---- countdown bars of heroes who are being revived
    void CreateHpProgress(INode* node, float total, float elapsed);
    void ModifyHpProgress(INode* node, float seconds);
    void RemoveHpProgress(INode* node);

  protected:
    virtual void InitPlayer();
    PlayerBase* m_owner = nullptr;
    bool m_moveValid = false;  // true: the selected node may be dragged, and has room where it stands
    // ended false: a node was dropped, and the flag tells whether it has room there. ended true: the selection is over,
    // and the flag tells whether the node went back.
    virtual void OnMoveEnd(INode* node, bool ended, bool* flag);
    virtual void OnMapEnter(engine::Node*);

  private:
    // ---- called by the map
    bool _onTouchDown(int, int);
    void OnMapExit(engine::Node*);
    void OnMoveBegin(INode* node);
    void OnNodeMoving(INode* node, bool valid);
    void OnTestAddNodeChanged(INode* node, bool valid);

    bool _openPlace(int area);
    void _touchBuilding(INode* node, Building* building);
    void _select(INode* node, Building* building);
    INode* _nodeOf(Building* building) const;
    INode* _makeNode(Building* building);
    void _refreshKind(Building* building);
    void PlayUpdateAction(INode* node);
    void PlayMoveEndAction(INode* node);
    void _playOnce(INode* effect, int layer);
    void _relevelSoldier(INode* node);

    std::vector<INode*> _wallsAlong(INode* wall, int stepX, int stepY);
    bool _isWall(int x, int y) const;
    bool _isInLine(const INode* wall) const;
    void _endGroupMove(bool moved);
    void _sendWallMoves();

    void InitBuildForm();
    void _detachForm();
    void _enableOk(bool enable);
    void OnBtnBuilding_CancelClick();
    bool _isFree(int x, int y, int size);
    void _payFor(int baseId, int x, int y);

    bool _isReadyToCollect(Building* building);
    const AltarSign* _altarSign() const;
    void _openAltar();
    void _onImgCollectClick(D_Control* control);
    void _onImgBuildFreeClick(D_Control* control);
    void _onImgNpcEventClick(D_Control*);
    void _onImgGoblinCollectClick(D_Control* sign);
    void _onImgSmithyTaskClick(D_Control*);
    void _onImgCityCenterEventClick(D_Control*);
    void _onImgPetHouseClick(D_Control* sign);
    void _onImgHeroCampCollectClick(D_Control*);
    void _showTip(INode* node, int tag, int textId, bool show, std::optional<engine::Point> place = {});

    void _showPlaceButtons(int area);
    void _refreshPlaceButtons();
    void _closePlaceButtons();
    bool _tapPlaceButtons(engine::Point point);

    struct PlaceButton {
        const PlaceMode* mode;
        engine::Ptr<INode> node;
        D_Label* time = nullptr;  // time until the place opens
    };
    std::vector<PlaceButton> m_placeButtons;
    const E_Owner m_ownerKind;
    bool m_initialised = false, m_entered = false;
    int m_pieces = 0, m_loaded = 0;
    std::vector<engine::Ptr<INode>> m_errorNodes;
    bool m_showsDefence = true;  // true: shows the defence zone after a move
    engine::Ptr<WallNode> m_walls;
    bool m_wallEndPending = false;
    engine::Weak<INode> m_reselect;  // the wall with which the line was selected
    engine::Weak<INode> m_testNode;
    engine::Ptr<D_Canvas> m_form;  // the buttons that confirm or cancel a placement
    std::map<i32, Building*> m_freeFinish;
    std::set<int> m_seenAltarStates;  // states that the player has seen on this visit
    int m_soldier = 0, m_soldierLevel = 0;
};
