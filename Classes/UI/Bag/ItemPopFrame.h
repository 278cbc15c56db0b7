#pragma once
#include "Classes/UI/Common/BaseFrame.h"

class D_ItemNewCanvas;

// A pop-up about items, over the screen it was opened from; a tap beside it closes it.
class ItemPopFrame : public BaseFrame {
  public:
    explicit ItemPopFrame(std::string layout) : BaseFrame(std::move(layout), Frame_Centred | Frame_Mutex) {}

  protected:
    void _beginUI() override;
    void _closeBy(std::string_view button) {
        Click(button, [this] { Close(false); });
    }

    // Rows of five cells, "ListRow.CanvasItem_1" and so on, with a line below each, "ListRow.L_1", for its caption.
    using FillCell = std::function<void(D_ItemNewCanvas& cell, int index)>;
    using Caption = std::function<std::string(int index)>;
    void _showItems(std::string_view list, int count, const FillCell& fill, const Caption& caption = {});

    // What the user has of an item, behind the words for it, in "CanvasAmount" of a canvas.
    void _showHeld(std::string_view canvas, const std::string& amount);
};
