#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/WorldTreeHandler.h"
#include "Classes/UI/Common/BaseFrame2.h"

struct WorldTreeLook;

// What the main screens of the three events have in common: waterings, free ones first, and the ways to shop, packs,
// goals and ranks. Each enters itself:
//   static const WorldTreeBaseFrame::For s_screen(Theme_WorldTree, WorldTreeMainFrame::m_pThis);
class WorldTreeBaseFrame : public BaseFrame2 {
  public:
    void Show() override;
    void ShowFrame() override;
    bool CheckShow();  // false: it isn't its event's turn any more, and it has left
    void Refresh();
    virtual void ReflashWorldTreeInfo() { Refresh(); }
    virtual void Server_RespWorldTreePour(const MSG_RESP_WORLDTREE_POUR* message) = 0;

    struct For {
        template <class Screen>
        For(T_ThemeActivityMode mode, Single<Screen>&) {
            All().emplace(mode, []() -> WorldTreeBaseFrame* { return Screen::m_pThis; });
        }
    };
    static WorldTreeBaseFrame* Of(T_ThemeActivityMode mode);  // the last one's for what nobody knows

  protected:
    WorldTreeBaseFrame(std::string layout, T_ThemeActivityMode mode);
    void _beginUI() override;
    void _beginData() override;
    virtual void _refresh() {}
    virtual bool _isOpen() const;  // its event has its turn
    void _leave();
    virtual void _water(int times) = 0;  // 0: the free one
    bool _isRunning() const;             // says that it has ended
    bool _mayWater() const;              // says why not
    static const MSG_RESP_AC_WORLDTREE_INFO& _info();

    const T_ThemeActivityMode m_mode;
    const WorldTreeLook& m_look;

  private:
    static std::map<int, WorldTreeBaseFrame* (*)()>& All();
    void _draw();
    void _update(float);
};
