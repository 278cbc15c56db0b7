#pragma once
#include "Classes/UI/Common/BaseFrame.h"

class D_ItemNewCanvas;

// The base of pop-ups about items, over the screen that opened them. A tap beside the pop-up closes it.
class ItemPopFrame : public BaseFrame {
  public:
    explicit ItemPopFrame(std::string layout) : BaseFrame(std::move(layout), Frame_Centred | Frame_Mutex) {}

  protected:
    void _beginUI() override;
    void _stayOpen();  // a tap beside the pop-up does nothing
    void _closeBy(std::string_view button) {
        Click(button, [this] { Close(false); });
    }

    // Fills a list whose rows have five cells each, "ListRow.CanvasItem_1" and so on, with a line for the caption below
    // each, "ListRow.L_1".
    using FillCell = std::function<void(D_ItemNewCanvas& cell, int index)>;
    using Caption = std::function<std::string(int index)>;
    void _showItems(std::string_view list, int count, const FillCell& fill, const Caption& caption = {});

    // Shows in the canvas's "CanvasAmount" how many of an item the player has, after the words for it.
    void _showHeld(std::string_view canvas, const std::string& amount, int gap = 4);
};
