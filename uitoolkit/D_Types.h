// Numbers that layout files, screens and controls share.
#pragma once
#include "engine/Std.h"

enum D_ControlKind : int {
    Kind_Control,
    Kind_Button,
    Kind_EditBox,
    Kind_Label,
    Kind_Progress,
    Kind_Image,
    Kind_Canvas,
    Kind_ListBox,
    Kind_LabelBMP,
    Kind_CheckBox,
    Kind_TimerImage,
    Kind_ProgressEx,
    Kind_ScrollView,
    Kind_ScrollViewEx,
    Kind_Slider,
    Kind_Custom,
    Kind_ResImage,
    Kind_LayerColor,
};

enum D_UI_EvtType : int {
    Evt_Move = 2,  // the player drags upward, on controls that ask for it (SetDragUp)
    Evt_Down = 3,
    Evt_Click = 4,
    Evt_Keep = 5,        // the finger is held down: every 0.15 s
    Evt_IntoSight = 6,   // lists: a row comes into sight
    Evt_OutOfSight = 7,  // lists: a row goes out of sight
    Evt_SwipeLeft = 8,
    Evt_SwipeRight = 9,
    Evt_UpOutside = 10,
    Evt_MoveIn = 11,
    Evt_MoveOut = 12,
    Evt_Cancel = 13,
};

enum D_UI_PlayAudioType : int { Audio_None, Audio_Click };

enum D_CtrlImgType : int { Img_None, Img_File, Img_Frame = 3 };  // Img_Frame: by name from the loaded sheets

enum D_ImgSizeMode : int { Size_Fit, Size_Stretch, Size_Natural };

enum D_TextAlignmentH : int { Text_Left, Text_Center, Text_Right };
enum D_TextAlignmentV : int { Text_Top, Text_Middle, Text_Bottom };

// The part of its picture that a bar shows. Progress_LowerRest shows the lower part, and less of it the higher the
// value is.
enum D_ProgressDir : int { Progress_Lower, Progress_FromRight, Progress_LowerRest, Progress_FromLeft };

enum E_Bounce_Type : int { Bounce_WhenLarger, Bounce_Never, Bounce_Always };

enum D_TableViewVFillOrder : int { Fill_FromTop, Fill_FromBottom };
enum D_TableViewHFillOrder : int { Fill_FromLeft, Fill_FromRight };
enum D_TableViewAdjust : int { Adjust_Start, Adjust_Center, Adjust_End };
