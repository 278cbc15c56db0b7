#pragma once
#include "Classes/DBC/StaticDB_ST.h"
#include "Classes/Logic/City/GameObject.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Net/NetCenter/SandTableHandler.h"

class PuzzleScene;

// A record of the server, and when it came: the times in it have gone on since.
template <class Record>
struct Told : Record {
    Told() = default;
    Told(const Record& record, i64 at = ServerNow()) : Record(record), at(at) {}
    i64 at = 0;
};

// A plot of the Sand Table: what the server has told of it, and what the map shows there.
class SandTableField : public GameObject {
  public:
    enum E_Kind : int { Start, Building, PvpField, Event, Monsters, Function };
    enum E_AdvancedEvent { Nothing, FixedEvent, Chest };
    explicit SandTableField(const T_STL_PLOT& plot);

    const T_STL_PLOT& GetPlot() const { return m_plot; }
    int GetId() const { return m_plot.Id; }
    E_Kind GetKind() const { return m_kind; }
    bool HasRoomForFinds() const { return m_kind == Event || m_kind == Monsters; }  // as a chest
    bool IsRes() const { return m_kind == Building || m_kind == PvpField; }
    bool IsActive() const;  // true: something is left to do on the plot

    // ---- buildings that yield essence
    const T_STL_BuildInfo* GetBuilding() const;  // null: the plot is of another kind
    const T_STL_BuildLvlInfo* GetLevel() const;  // null: no building stands on the plot
    // Null: there is no higher level that the Sand Table's level allows.
    const T_STL_BuildLvlInfo* GetNextLevel() const;
    bool IsOwer() const;     // true: the plot belongs to the player
    int GetStorage() const;  // essence that the player can collect now
    bool IsWorthCollecting() const;
    int GetUpgradeLeft() const;     // seconds until the upgrade is done
    int GetHeld() const;            // seconds for which the present owner has held the field
    int GetProtectionLeft() const;  // seconds; for fields of other players
    void SetBuild(const Told<MSG_RESP_SANDTABLEBUILDINFO_TEMP>* record);
    void SetPvpField(const Told<MSG_RESP_SANDTABLEPVPFIELD_TEMP>* record);
    const MSG_RESP_SANDTABLEPVPFIELD_TEMP* GetPvpField() const { return m_pvp ? &*m_pvp : nullptr; }
    void SetStorage(int storage) { SetStorage(storage, ServerNow()); }
    void SetStorage(int storage, i64 since);
    void Upgrade(u8 level, int storage);  // the upgrade takes a moment
    void BeginUpgrade();
    void RequestGainRes();

    // ---- events and monsters
    void SetEvent(const MSG_RESP_SANDTABLEVENT_TEMP* record);
    u16 GetEvent() const { return m_kind == Event ? m_event.id : 0; }
    u16 GetMonsterHeamId() const { return m_kind == Monsters ? m_event.id : 0; }
    void SetAdvancedEvent(E_AdvancedEvent event) { m_advanced = event; }
    E_AdvancedEvent GetAdvancedEvent() const { return IsActive() ? Nothing : m_advanced; }

    // ---- on the map
    void SetCanReach(bool canReach);
    bool CanReach() const { return m_canReach; }
    void SetSelected(bool selected);
    void Refresh();                 // shows the present state on the map
    void Forget() { m_look = {}; }  // when the map was removed

  private:
    struct Look {
        int node = 0, level = 0;  // node 0: nothing is shown
        bool isFigure = false;
        bool operator==(const Look&) const = default;
    };
    Look _look() const;
    bool _isPartOfPlot() const;
    void _playRisen();
    void _showTips();
    void _showMark(const char* picture, float x);
    int _eventLevel() const;

    const T_STL_PLOT& m_plot;
    const E_Kind m_kind;
    u8 m_level = 0;
    int m_stored = 0;
    i64 m_storedAt = 0, m_upgradeEnd = 0, m_heldSince = 0, m_builtAt = 0;
    std::optional<MSG_RESP_SANDTABLEPVPFIELD_TEMP> m_pvp;
    MSG_RESP_SANDTABLEVENT_TEMP m_event{};
    E_AdvancedEvent m_advanced = Nothing;
    bool m_canReach = false, m_isSelected = false;
    Look m_look{};
};
