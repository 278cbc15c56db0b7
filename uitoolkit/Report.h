#pragma once
#include "engine/Std.h"

class D_Control;

std::string DescribeControl(const D_Control* control);  // "ui/Bag.xml: Main.Title"
void ReportOnce(const std::string& where, const std::string& fault);
