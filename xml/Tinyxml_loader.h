// Finds XML files, shipped, downloaded or in a packed archive, and parses them.
#pragma once
#include <tinyxml2.h>

#include "engine/Std.h"

// The control that an element of a layout file builds.
enum XML_FrameControlEnum : int {
    FrameControl_Custom = 0,
    FrameControl_Button = 1,
    FrameControl_EditBox = 2,
    FrameControl_Label = 3,
    FrameControl_Image = 4,
    FrameControl_TimerImage = 5,
    FrameControl_Progress = 6,
    FrameControl_ProgressEx = 7,
    FrameControl_ListBox = 8,
    FrameControl_LabelBMP = 9,
    FrameControl_Canvas = 10,
    FrameControl_ScrollView = 12,
    FrameControl_ScrollViewEx = 13,
    FrameControl_CheckBox = 14,
    FrameControl_ResImage = 15,
    FrameControl_Layer = 16,
};

extern bool g_bLoadDBFormTmp;  // for developers: data files are looked for in the folder tmp first

namespace Tinyxml_loader {

// Null when there is no such file. A broken file gives a document in its error state, without elements.
using Document = std::unique_ptr<tinyxml2::XMLDocument>;

Document LoadTiXmlCodument(const std::string& name, bool popupNotify = true);
Document LoadTiXmlCodumentOnTmp(const std::string& name, bool popupNotify = true);
Document LoadTiXmlCodumentOnData(const char* data, size_t size);
Document LoadTiXmlCodumentWithEncrypt(const std::string& name);

// The downloaded copy of a data or language file when that is the one to use.
std::string GetFileName(const std::string& name);

// The packed archives xml/sb.data and xml/sb2.data, or else the plain file.
std::optional<std::string> LoadDataFromSBData(const std::string& name);
Document LoadTiXmlCodumentFromData(const std::string& name);
void ReleaseSBData();  // the next call reads them again

void EncryptXML2(const std::string& name, char* data, size_t size);  // by the file's key in kq_data/sb.data
void EncryptXML(char* data, size_t size);                            // by the client's block cipher

XML_FrameControlEnum GetFrameControl(std::string_view name);

}  // namespace Tinyxml_loader
