#pragma once
#include "Classes/Logic/Player/PlayerBase.h"
#include "localdata/LocalRecords.h"

class EditScene;
union MSG_RESP_CHANGEBUILDINGPOS;
union MSG_RESP_DELETEBUILDING;
union MSG_RESP_DELBUILDCOMPLETE;

// Buildings of one kind and level that wait for a place.
struct BuildingNode {
    u16 baseId = 0;
    u8 level = 0;
    std::vector<Building*> buildings;
    int key() const { return baseId * 1000 + level; }
};

// The copy of the city that the layout editor works on. A movable building either stands on the edited map or
// waits for a place there; the city itself changes when the server has accepted the layout.
class EditPlayer : public PlayerBase {
  public:
    EditPlayer() : EditPlayer(Player_Editor) {}
    void UpdatePlayerData(E_UpdatePlayerType) override {}
    void ResetAll() override;
    void Update(float seconds);
    void PickUpGameObject(GameObject* object, bool group) override;
    void MoveEndGameObject(GameObject* object, u16 x, u16 y) override;
    void MoveNodeByBuilding(Building& building);  // moves the camera to it, and picks it up

    // ---- the copy
    void CopyBuilding(const Building& original, int x, int y);
    static bool IsMovable(const Building& building);
    virtual bool IsRemoving() const;  // true: a tap on a building removes it from the map
    int GetCanMoveBuildingCount();

    // ---- buildings that wait for a place
    std::vector<BuildingNode> GetWaitingBuildings();  // as the screen lists them
    void SelectKind(int key);                         // the next taps on the map place buildings of this kind; 0: none
    int GetSelectedKind() const { return m_selectedKind; }
    void AddBuilding(int key, int x, int y);          // places a building of this kind
    virtual void RemoveBuilding(Building* building);  // or the whole line of walls that is picked up
    void RemoveAllBuilding();

    // ---- layouts: there are three, and one is shown. The device keeps the number of the one that the city has.
    bool IsModified() const { return m_modified; }
    bool IsSaving() const { return !m_sent.empty(); }
    void Resume();
    void SetBuildingModifyFlag(bool modified);
    int GetHomeLayoutIndex() const { return m_shown; }
    void SetHomeLayoutIndex(int index) { m_shown = index; }
    static int KeepCity();  // keeps the city as it is now among the layouts, and returns its number
    bool SwitchToHomeLayout(int index);
    bool LoadHomeLayout(int index);
    // false: some buildings still wait for a place, so the server doesn't get the layout
    bool SaveHomeLayout(int index);
    bool SaveCurHomeLayout();

    // ---- leaving
    void ExitEditMode();    // saves; asks the player when the layout can't be saved
    void DoExitEditMode();  // leaves without saving; the city stays as the server knows it
    // The building keeps its new place, whatever layout the server accepts later.
    void MovedInCity(const Building& building);

    // ---- the city that defends the Holy Fire
    void RequsetFireChangeBuildingPos();  // the server doesn't answer
    void ExitHolyEditMode();

    void Server_RespChangeBuildingPos(MSG_RESP_CHANGEBUILDINGPOS* message);
    void Server_RespFireChangeBuildingPos(MSG_RESP_CHANGEBUILDINGPOS*) {}  // not needed
    void Server_RespDelBuilding(MSG_RESP_DELETEBUILDING* message);
    void Server_RespDelBuildingCompleted(MSG_RESP_DELBUILDCOMPLETE* message);

  protected:
    explicit EditPlayer(PlayerKind kind) : PlayerBase(kind) {}
    virtual EditScene* _scene() const;  // null: the copy isn't being edited
    virtual void _refreshScreen();
    virtual void _takenAway(Building&) {}  // called when a building has left the map
    BuildingLayout _layout();
    void _applyLayout(const BuildingLayout& layout);

  private:
    struct Sent {
        BuildingLayout layout;
        int index;
    };
    void _letGo();
    void _takeAway(Building& building);
    void _destroy(int building);
    void _request(const BuildingLayout& layout, int index);
    void _updateCity();
    void _leaveSaved();
    void _leave();

    bool m_modified = false, m_leaving = false;
    int m_selectedKind = 0, m_shown = 0;
    std::vector<int> m_order;  // the waiting kinds as they are listed; empty: to be sorted
    BuildingLayout m_confirmed;
    std::deque<Sent> m_sent;  // layouts that the server hasn't answered yet
};

inline EditPlayer* GetEditPlayer() {
    static EditPlayer player;
    return &player;
}
