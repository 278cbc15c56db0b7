#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/WorldTreeHandler.h"
#include "Classes/UI/Common/BaseFrame2.h"

struct WorldTreeLook;

// The base of the main screens of the world tree and the two events that take turns with it: waterings or strikes, free
// ones first, and the ways to shop, packs, goals and ranks. Each screen enters itself:
//   static const WorldTreeBaseFrame::For s_screen(Theme_WorldTree, WorldTreeMainFrame::m_pThis);
class WorldTreeBaseFrame : public BaseFrame2 {
  public:
    void Show() override;
    void ShowFrame() override;
    bool CheckShow();  // false: another event has its turn now, and the screen has closed
    void Refresh();
    virtual void ReflashWorldTreeInfo() { Refresh(); }
    virtual void Server_RespWorldTreePour(const MSG_RESP_WORLDTREE_POUR* message) = 0;

    struct For {
        template <class Screen>
        For(T_ThemeActivityMode mode, Single<Screen>&) {
            All().emplace(mode, []() -> WorldTreeBaseFrame* { return Screen::m_pThis; });
        }
    };
    static WorldTreeBaseFrame* Of(T_ThemeActivityMode mode);  // an unknown mode: the screen of the last one

  protected:
    WorldTreeBaseFrame(std::string layout, T_ThemeActivityMode mode);
    void _beginUI() override;
    void _beginData() override;
    virtual void _refresh() {}
    virtual bool _isOpen() const;  // true while the screen's event has its turn
    void _leave();
    virtual void _water(int times) = 0;  // times 0: the free watering
    bool _isRunning() const;             // says so if the event has ended
    bool _mayWater() const;              // says why not
    static const MSG_RESP_AC_WORLDTREE_INFO& _info();

    const T_ThemeActivityMode m_mode;
    const WorldTreeLook& m_look;

  private:
    static std::map<int, WorldTreeBaseFrame* (*)()>& All();
    void _draw();
    void _update(float);
};
