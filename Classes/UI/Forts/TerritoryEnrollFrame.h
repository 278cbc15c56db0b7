#pragma once
#include "Classes/UI/Common/FormBase.h"

// Chooses one of up to three times: of the next Wars for the Forts, or of the scenes in a War of Alliances.
class TerritoryEnrollFrame : public FormBase {
  public:
    static inline Single<TerritoryEnrollFrame> m_pThis;
    TerritoryEnrollFrame() : FormBase("TerritoryEnrollNew.xml", Frame_Centred | Frame_ShadeCloses) {}

    // The scenes of a War of Alliances. `choose` is called with the chosen one.
    struct Scenes {
        std::vector<i64> times;  // two or three times
        std::array<int, 3> counts{};
        int chosen = 0;  // index, from 0
        bool mayChange = false;
        std::function<void(int scene)> choose;
    };
    void Show(FormBase* parent);  // shows the times of the Wars for the Forts
    void Show(FormBase* parent, const Scenes& scenes);
    void RefreshScenes(const Scenes& scenes);
    static std::string FormateTimeHour(i64 time);  // rounded to the hour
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

    int m_selected = 0;  // index, from 0
    FormBase* m_parent = nullptr;
    std::optional<Scenes> m_scenes;  // empty: the window shows the Wars for the Forts
};
