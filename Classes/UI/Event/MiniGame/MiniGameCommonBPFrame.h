#pragma once
#include "Classes/DBC/StaticDB_MiniGame.h"
#include "Classes/Net/PendingAnswer.h"
#include "Classes/UI/Common/FormBase2.h"
#include "uitoolkit/D_ListBox_Binder.h"

// The pass of a mini-game: the rewards of each level, on the track of all players and on the paid track.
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
    void _refresh(E_ACTIVITY_TYPEID activity, bool keepOffset);
    void _showReached();
    virtual void _update(float);  // once a second, and after each refresh

    // ---- an event that isn't a mini-game overrides these
    struct Progress {
        int points, level, rest;     // rest: points beyond the last level of the table
        std::array<int, 2> claimed;  // the highest claimed level of each track
        bool isOwned;                // the player has the paid track
        i64 end;                     // end of the event
    };
    virtual Progress _progress() const;
    virtual std::vector<TypeResInfoBig> _loopRewards(E_Track track) const;
    virtual void _offer();  // offers the paid track
    virtual void _claimAll();

    int _level() const;  // the reached level, at most the last of the table
    int _claimed(E_Track track) const { return _progress().claimed[track]; }
    bool _owns(E_Track track) const { return track == Track_Free || _progress().isOwned; }

    const T_MiniGame_CommonFunctions* m_functions = nullptr;
    E_ACTIVITY_TYPEID m_activity{};
    PendingAnswer m_isClaiming;

  private:
    void _initUI() override;
    void _fillColumn(D_Canvas& column, int level);
    void _fillRewards(D_Canvas& cells, const std::vector<TypeResInfoBig>& rewards, int level);
    void _fillLoop(D_Canvas& loop);
    void _tellLoop(E_Track track);
    void _showPreview();

    int _listed() const { return int(m_functions->levels.size()); }
    bool _hasLoop() const { return !m_functions->nextLevel.rewards.empty(); }

    D_ListBox_Binder<int> m_levels;
    float m_offset = -1;  // the list's offset when the preview was chosen
    int m_preview = 0;    // the level whose rewards are previewed
};
