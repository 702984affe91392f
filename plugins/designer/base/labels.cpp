#include "plugins/designer/base/labels.h"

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

QLabel* NewPlainLabel() {
  auto* const label = new QLabel;
  label->setTextFormat(Qt::PlainText);
  label->setWordWrap(true);
  label->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred);
  return label;
}

QString UnwrappedToolTip(const QString& text) {
  return QStringLiteral("<p style='white-space: pre'>%1</p>").arg(text.toHtmlEscaped());
}

}  // namespace orv
