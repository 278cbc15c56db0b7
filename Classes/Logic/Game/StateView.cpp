/*
 * Collects the views that features enter through static StateViews objects in one table, indexed
 * by the state.
 */
#include "Classes/Logic/Game/StateView.h"

#include "engine/Log.h"

// An array, since much that moves asks for the present scene.
static std::array<std::optional<StateView>, 128>& views() {
    static std::array<std::optional<StateView>, 128> all;
    return all;
}

StateViews::StateViews(std::initializer_list<std::pair<E_Game_State, StateView>> entries) {
    for (const auto& [state, view] : entries) {
        // A state of 128 or more makes at() throw.
        std::optional<StateView>& row = views().at(state);
        if (row) {
            engine::log("state %u has two views", state);
            abort();
        }
        row = view;
    }
}

const StateView& StateViews::Of(E_Game_State state) {
    // States without a row get this default, whose functions are null, so callers test the
    // function they need and not the view.
    static const StateView none;
    return state < views().size() && views()[state] ? *views()[state] : none;
}

std::vector<const char*> StateViews::Screens() {
    std::vector<const char*> screens;
    for (const std::optional<StateView>& view : views())
        if (view && view->shows) screens.push_back(view->shows);
    return screens;
}
