// Reads the attributes that belong to one kind of element only.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Game/Configuration.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "engine/Sprite.h"
#include "uitoolkit/D_Button.h"
#include "uitoolkit/D_CheckBox.h"
#include "uitoolkit/D_CustomCache.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_LabelBMP.h"
#include "uitoolkit/D_LayerColor.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_Progress.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/D_ScrollView.h"
#include "uitoolkit/D_ScrollViewEx.h"
#include "uitoolkit/D_TimerImage.h"
#include "uitoolkit/KqScrollViewEx.h"
#include "uitoolkit/LayoutReader.h"

using namespace engine;

// Also used for unknown elements.
D_Control* LayoutReader::Canvas(Element element, int width, int height) {
    const std::string_view tag = element.tag();
    // A wrong tag is reported but does not stop the read: the element still becomes a canvas that
    // holds its children.
    if (tag != "Canvas" && tag != "Template") Fault("an unknown kind of control, read as a Canvas");
    auto* canvas = autorelease(new D_Canvas(width, height));
    if (element.has("Style"))
        for (const std::string& file : SplitStdString(std::string(element("Style")), ";")) {
            // The first empty name ends the list, so a name placed after a gap is not opened.
            if (file.empty()) break;
            // Open gets the name as written and the same name in this layout's folder. The
            // controls it finds join this canvas and are measured against its size, like the
            // element's own. The lambda refers to locals, so it has to run before Open returns.
            Open({file, GetFolder() + file}, [&](Element root) { Controls(root, canvas, width, height); });
        }
    Controls(element, canvas, width, height);
    return canvas;
}

D_Control* LayoutReader::Custom(Element element, int width, int height) {
    // The comma drops what Fault returns and yields null, so a caller must expect to get no
    // control here.
    if (!element.has("File")) return Fault("a Custom needs a File"), nullptr;
    return D_CustomCache::Instance()->GetCustom(element("File"), *this, width, height);
}

D_Control* LayoutReader::Button(Element element, int width, int height) {
    auto* button = autorelease(new D_Button(width, height, element("Text")));
    if (element.has("NormalImg")) button->SetNormalImg(element("NormalImg"));
    if (element.has("DisableImg")) button->SetDisabledImg(element("DisableImg"));
    return button;
}

D_Control* LayoutReader::Label(Element element, int width, int height) {
    auto* label = autorelease(new D_Label(width, height));
    const bool isBitmap = element.has("BmpFont"), isArial = IsArial();
    label->SetFixedFont(int(element("Fix", 1)) == 1);
    if (isBitmap) label->SetBmpFont(element("BmpFont"), false);

    // Without an AFSize, a label in Arial falls back to FSize. With neither, size.text is null and
    // the label keeps the size it was made with.
    const XmlValue size = isArial && element.has("AFSize") ? element("AFSize") : element("FSize");
    const float fixed = isBitmap ? g_FontFixed * m_scale : 0;
    // A share of the height wins over a fixed size: 0.5 of a height of 40 gives 20, plus the fixed
    // amount of a bitmap font. Unlike FSize, the share is not multiplied by m_scale.
    if (element.has("R_FSize"))
        label->SetFontSize(height * float(element("R_FSize")) + fixed);
    else if (size.text)
        label->SetFontSize(float(size) * m_scale + fixed);

    const XmlValue alignment =
        isArial && element.has("ATextAlignment") ? element("ATextAlignment") : element("TextAlignment");
    if (alignment.text) label->SetHorizontalAlignment(alignment);
    if (element.has("VTextAlignment")) label->SetVerticalAlignment(element("VTextAlignment"));
    label->SetMultline(int(element("Multline")) > 0);
    if (element.has("WidthLimit")) label->SetWidthLimit(int(element("WidthLimit")) > 0);
    const auto arialColor = isArial ? element.color("AColor") : std::nullopt;
    if (const auto color = arialColor ? arialColor : element.color("Color")) label->SetColor(*color);
    label->SetUnderline(int(element("UnderLine")) == 1);
    if (element.has("TextId"))
        label->SetStaticTextId(element("TextId"));
    else if (element.has("Text"))
        label->SetLayoutText(element("Text"));
    return label;
}

D_Control* LayoutReader::Image(Element element, int width, int height) {
    // An element with either attribute becomes a D_ResImage, so its Image, Blend, Anim, OP and
    // Color are not read.
    if (element.has("ResID") || element.has("ItemID")) return ResImage(element, width, height);
    auto* image = autorelease(new D_Image(width, height));
    if (element.has("SizeMode")) image->SetSizeMode(element("SizeMode"));
    if (element.has("Image")) {
        const auto [type, name] = element.picture("Image");
        image->SetImage(type, name);
    }
    if (int(element("Blend")) == 1) image->SetBlendType(1);
    // The sense is reversed: 1 passes false to setAlphaTouch and another number passes true.
    // Without the attribute the image keeps its own setting.
    if (element.has("NotAlphaTouch")) image->setAlphaTouch(int(element("NotAlphaTouch")) != 1);
    for (const auto& [type, name] : element.pictures("Anim")) image->AppendAnimFrame(type, name);
    image->SetAnimDelay(element("AnimDaly"));
    if (element.has("OP")) image->setOpacity(element("OP"));
    if (const auto color = element.color("Color")) image->setColor(*color);
    return image;
}

D_Control* LayoutReader::ResImage(Element element, int width, int height) {
    auto* image = autorelease(new D_ResImage(width, height));
    if (element.has("ResID")) image->SetResID(element("ResID"));
    if (element.has("ItemID")) image->SetItemID(element("ItemID"));
    if (element.has("SizeMode")) image->SetSizeMode(element("SizeMode"));
    return image;
}

D_Control* LayoutReader::LabelBMP(Element element, int width, int height) {
    auto* label = autorelease(new D_LabelBMP(width, height, element("File")));
    label->SetText(element("Text"));
    return label;
}

D_Control* LayoutReader::LayerColor(Element element, int width, int height) {
    // The fourth number is the opacity, as in 0,0,0,128 for a half transparent black; LayoutWriter
    // writes a Layer in the same order. Each number is narrowed to u8 and has to lie between 0 and
    // 255.
    const XmlValue color = element.list("Color", 4);
    if (!color.text) return Fault("a Layer needs a Color of four numbers"), nullptr;
    return autorelease(
        new D_LayerColor(Size(width, height), engine::Color(u8(color[0]), u8(color[1]), u8(color[2])), u8(color[3])));
}

D_Control* LayoutReader::EditBox(Element element, int width, int height) {
    const auto padding = element.form("Padding");
    // Padding holds two numbers in braces, such as {4,6}, which are scaled to the window. It needs
    // both, as each is read by its index. Without Padding the margins are 0.
    const auto margin = [&](size_t i) { return padding.empty() ? 0 : Scaled(atoi(padding[i].c_str())); };
    // Only a share of the box grows with the window.
    const int size = element.has("R_FSize") ? int(height * float(element("R_FSize"))) : int(element("FSize"));
    auto* box = autorelease(new D_EditBox(width, height, margin(0), margin(1), size, int(element("Password")) == 1));
    box->SetNumberOnly(int(element("IsNum")) == 1);
    if (const auto color = element.color("Color")) box->SetColor(*color);
    // The empty tip has to come before TipTextId is read: set afterwards, it would wipe the text
    // of that number.
    if (const auto color = element.color("TipColor")) {
        box->SetTip("");
        box->SetTipColor(*color);
    }
    if (element.has("TipTextId")) box->SetTip(GetTextInfo(element("TipTextId")));
    if (element.has("MaxLength")) box->setInputMaxLength(element("MaxLength"));
    // A box without a name is not registered with the frame, which takes edit boxes by name.
    if (*element.name()) m_frame->AddEditControl(element.name(), box);
    return box;
}

D_Control* LayoutReader::TimerImage(Element element, int width, int height) {
    auto* image = autorelease(new D_TimerImage(width, height, element("TimerType")));
    if (element.has("Image")) {
        const auto [type, name] = element.picture("Image");
        image->SetImage(type, name);
    }
    return image;
}

D_Control* LayoutReader::Progress(Element element, int width, int height) {
    auto* bar = autorelease(new D_Progress(width, height));
    if (element.has("Direction")) bar->SetDirection(element("Direction"));
    bar->SetInsideDist(element("InsideDist"));
    for (const auto& [type, name] : element.pictures("ProgressImage")) bar->AppendContent(type, name);
    if (element.has("MaxValue")) bar->SetMaximum(element("MaxValue"));
    if (element.has("CurValue")) bar->SetContentValue(element("CurValue"));
    return bar;
}

D_Control* LayoutReader::ProgressEx(Element element, int width, int height) {
    auto* bar = autorelease(new D_ProgressEx(width, height));
    if (element.has("Direction")) bar->SetDirection(element("Direction"));
    if (element.has("ProgressImage")) {
        const auto [type, name] = element.picture("ProgressImage");
        bar->SetContentImage(type, name);
        if (const auto color = element.color("Color")) bar->SetContentColor(*color);
    }
    if (element.has("ProgressBackground")) {
        const auto [type, name] = element.picture("ProgressBackground");
        bar->SetProBackground(type, name);
    }
    if (element.has("MaxValue")) bar->SetMaximum(element("MaxValue"));
    if (element.has("CurValue")) bar->SetContentValue(element("CurValue"));
    // OP fades the content alone and not the background. It comes after the pictures because it
    // works on the content sprite, and a bar that has none skips it.
    if (element.has("OP") && bar->GetContentSprite()) bar->GetContentSprite()->setOpacity(element("OP"));
    return bar;
}

D_Control* LayoutReader::ListBox(Element element, int width, int height) {
    // A missing ScrollViewDir counts as 1, and 0 is the one number that gives false. LayoutWriter
    // fills the attribute from IsVertical.
    auto* list = autorelease(new D_ListBox(width, height, int(element("ScrollViewDir", 1)) != 0));
    D_TableView* table = list->GetTableView();
    table->SetTableViewVFillOrder(int(element("VFillOrder")) ? Fill_FromBottom : Fill_FromTop);
    table->SetTableViewHFillOrder(int(element("HFillOrder")) ? Fill_FromRight : Fill_FromLeft);
    list->SetShowEdgeShade(int(element("EdgeShade")) == 1);
    list->SetCellSpace(Scaled(element("CellSpace")));
    if (const auto offset = element.point("MinScrollOffset")) table->setMinScrollOffset(*offset);
    if (const auto offset = element.point("MaxScrollOffset")) table->setMaxScrollOffset(*offset);
    const auto* child = element.element()->FirstChildElement();
    // Only the first child element is looked at, so a Template behind another element is ignored.
    // The cast relies on Control reading this tag through Canvas. The row is measured against the
    // size of the list.
    if (child && !strcmp(child->Name(), "Template"))
        list->SetTemplate(static_cast<D_Canvas*>(Control(LayoutElement(child), width, height)));
    return list;
}

// An inner length: a fixed one, or a part of `whole`.
int LayoutReader::Inner(Element element, LayoutElement::Name fixed, LayoutElement::Name part, float whole, int none,
                        size_t paddedSide) const {
    // The fixed length wins and is scaled to the window. A part of 0.5 of a whole of 800 gives
    // 400, and with neither attribute `none` comes back. Only a part goes through InPadding, on
    // side 0 for a width and 1 for a height.
    if (element.has(fixed)) return Scaled(element(fixed));
    if (!element.has(part)) return none;
    const int length = int(whole * float(element(part)));
    return paddedSide == NotPadded ? length : InPadding(element, length, paddedSide);
}

D_Control* LayoutReader::ScrollView(Element element, int width, int height) {
    auto* view = autorelease(new D_ScrollView(width, height));
    const Size screen = D_UI::GetScreenSize();
    // Parts are taken of the screen here, not of the control as in ScrollViewEx. The fallback is
    // 0, so the content size is set only if both lengths are given and not zero.
    const int contentWidth = Inner(element, "VC_W", "VC_RW", screen.width, 0, 0);
    const int contentHeight = Inner(element, "VC_H", "VC_RH", screen.height, 0, 1);
    if (contentWidth && contentHeight) view->setViewContentSize(Size(contentWidth, contentHeight));
    // Children are laid out against the size of the control, not that of the content that scrolls.
    Controls(element, view->GetContent(), width, height);
    return view;
}

D_Control* LayoutReader::ScrollViewEx(Element element, int width, int height) {
    // The view comes first because its size is both the whole and the fallback of the inner
    // lengths. With a width of 600 and no padding, a VC_RW of 0.5 makes a view of 300, and an
    // IN_RW of 2 then makes an inner width of 600.
    const int viewWidth = Inner(element, "VC_W", "VC_RW", width, width, 0);
    const int viewHeight = Inner(element, "VC_H", "VC_RH", height, height, 1);
    const int innerWidth = Inner(element, "IN_W", "IN_RW", viewWidth, viewWidth, NotPadded);
    const int innerHeight = Inner(element, "IN_H", "IN_RH", viewHeight, viewHeight, NotPadded);
    auto* view = autorelease(new D_ScrollViewEx(viewWidth, viewHeight));
    const int direction = element("ScrollViewDir", 1);
    // The default of 1 leaves the direction that the view was made with, and so does a number
    // other than 0 and 2.
    if (direction == 0) view->GetScrollView()->setDirection(engine::ScrollView::Direction::Horizontal);
    if (direction == 2) view->GetScrollView()->setDirection(engine::ScrollView::Direction::Both);
    if (innerWidth && innerHeight) view->setContentSize(Size(innerWidth, innerHeight));
    if (const auto offset = element.point("MinScrollOffset")) view->GetScrollView()->setMinScrollOffset(*offset);
    if (const auto offset = element.point("MaxScrollOffset")) view->GetScrollView()->setMaxScrollOffset(*offset);
    Controls(element, view->GetContent(), width, height);
    return view;
}

D_Control* LayoutReader::CheckBox(Element element, int width, int height) {
    auto* box = autorelease(new D_CheckBox(width, height));
    const auto filler = element.form("Filler");
    // Adding 0.5 before the cut rounds to the nearest whole number: half of 31 is 15.5 and becomes
    // 16.
    const int fillerWidth = int(width * float(element("FillerR_W")) + 0.5f);
    const int fillerHeight = int(height * float(element("FillerR_H")) + 0.5f);
    // Filler holds the type of the picture and then its name. Filler_W and Filler_H each replace
    // their own share, so a layout may fix one side and leave the other relative.
    if (!filler.empty())
        box->SetFiller(D_CtrlImgType(atoi(filler[0].c_str())), filler[1], element("Filler_W", fillerWidth),
                       element("Filler_H", fillerHeight));
    return box;
}
