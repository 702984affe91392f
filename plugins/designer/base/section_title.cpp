#include "plugins/designer/base/section_title.h"

#include <QLabel>

#include "packages/framework/translation/texts.h"

namespace orv {

QLabel* NewSectionTitle(const char* key) {
  auto* const label = new QLabel;
  QFont font = label->font();
  font.setPointSizeF(font.pointSizeF() * 1.35);
  label->setFont(font);
  label->setForegroundRole(QPalette::Link);
  label->setContentsMargins(4, 0, 4, 4);
  SetText(*label, key);
  return label;
}

}  // namespace orv
