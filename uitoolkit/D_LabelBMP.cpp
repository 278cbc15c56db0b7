/*
 * Scales a one-line bitmap label to its control; if the font is missing, SetText does nothing and
 * GetText returns an empty string.
 */
#include "uitoolkit/D_LabelBMP.h"

#include "engine/Label.h"
#include "uitoolkit/Report.h"

using namespace engine;

D_LabelBMP::D_LabelBMP(int width, int height, const std::string& fontFile)
    : D_Control(Kind_LabelBMP, width, height),
      m_label(BitmapLabel::create("t", fontFile, width, Align::Center)),
      m_fontFile(fontFile) {
    if (!m_label) {
        ReportOnce(DescribeControl(this), "no such font: " + fontFile);
        return;
    }
    m_label->setAnchor({});
    // With a control 40 high and a label 18 high, the scale is 36 / 18 = 2.
    m_label->setScale(height * 0.9f / m_label->getContentSize().height);
    addChild(m_label);
}

void D_LabelBMP::SetText(const std::string& text) {
    if (m_label) m_label->setText(text);
}

std::string D_LabelBMP::GetText() const { return m_label ? m_label->getText() : ""; }
