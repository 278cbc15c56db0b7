#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The pass of a mini-game: what each level gives, on the track of all players and on the paid one.
class MiniGameCommonBPFrame : public FormBase2 {
  public:
    static inline Single<MiniGameCommonBPFrame> m_pThis;
    MiniGameCommonBPFrame() : MiniGameCommonBPFrame("MiniGameCommonBPFrame.xml") {}
    using FormBase2::Show;
    void Show(E_ACTIVITY_TYPEID activity);
    void EndClaim() { m_isClaiming = false; }  // the server has answered

  protected:
    enum E_Track { Track_Free, Track_Paid };
    explicit MiniGameCommonBPFrame(std::string layout) : FormBase2(std::move(layout), Frame_Centred) {}
    void _beginData() override;
    void _refresh(E_ACTIVITY_TYPEID activity);

    // ---- an event that isn't a mini-game tells and does these in its own way
    struct Progress {
        int points, level, rest;     // rest: of the points, beyond the last level of the table
        std::array<int, 2> claimed;  // up to which level, by track
        bool isOwned;                // the paid track
        i64 end;                     // of the event
    };
    virtual Progress _progress() const;
    virtual std::vector<TypeResInfoBig> _loopRewards(E_Track track) const;
    virtual void _offer();  // the paid track
    virtual void _claimAll();

    int _level() const;  // that he has reached, of those that count
    int _claimed(E_Track track) const { return _progress().claimed[track]; }
    bool _owns(E_Track track) const { return track == Track_Free || _progress().isOwned; }

    const T_MiniGame_CommonFunctions* m_functions = nullptr;
    E_ACTIVITY_TYPEID m_activity{};
    bool m_isClaiming = false;

  private:
    void _initUI() override;
    void _update(float);
    void _fillColumn(D_Canvas& column, int level);
    void _fillRewards(D_Canvas& cells, const std::vector<TypeResInfoBig>& rewards, int level);
    void _fillLoop(D_Canvas& loop);
    void _tellLoop(E_Track track);
    void _showPreview();

    int _listed() const { return int(m_functions->levels.size()); }
    bool _hasLoop() const { return !m_functions->nextLevel.rewards.empty(); }

    D_ListBox_Binder<int> m_levels;
    float m_offset = -1;  // of the list, when the preview was chosen
    int m_preview = 0;    // a level
};
