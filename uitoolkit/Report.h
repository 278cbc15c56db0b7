#pragma once
#include "engine/Std.h"

class D_Control;

std::string DescribeControl(const D_Control* control);  // "ui/Bag.xml: Main.Title"
void ReportOnce(const std::string& where, const std::string& fault);
void ReportMissing(const char* table, int number);  // used, but not in the content's table; 0 is none
