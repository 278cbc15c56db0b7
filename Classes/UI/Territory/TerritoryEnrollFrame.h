#pragma once
#include "Classes/UI/Common/FormBase.h"

// Chooses one of three times: the next wars for forts, or the scenes of a guild war.
class TerritoryEnrollFrame : public FormBase {
  public:
    static inline Single<TerritoryEnrollFrame> m_pThis;
    TerritoryEnrollFrame() : FormBase("TerritoryEnrollNew.xml", Frame_Centred | Frame_ShadeCloses) {}

    // The scenes of a guild war: it keeps them, and hears which one was chosen.
    struct Scenes {
        std::vector<i64> times;  // two or three
        std::array<int, 3> counts{};
        int chosen = 0;  // from 0
        bool mayChange = false;
        std::function<void(int scene)> choose;
    };
    void Show(FormBase* parent);  // the wars for forts
    void Show(FormBase* parent, const Scenes& scenes);
    void RefreshScenes(const Scenes& scenes);
    static std::string FormateTimeHour(i64 time);  // to the nearest one
    static std::string SceneTime(i64 time, i64 first);

  private:
    using FormBase::Show;
    void _initUI() override;
    void _initData() override;
    void _closeClickEvt(D_Control* control) override;
    void _fill();
    void _check(int option);
    void _confirm();
    void _back();

    int m_selected = 0;  // from 0
    FormBase* m_parent = nullptr;
    std::optional<Scenes> m_scenes;  // none: the wars for forts
};
