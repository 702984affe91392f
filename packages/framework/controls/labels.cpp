#include "packages/framework/controls/labels.h"

#include <QEvent>

#include "packages/framework/look/icons.h"
#include "packages/framework/translation/texts.h"

namespace orv {

QLabel* NewLabel(const char* caption, QWidget* buddy) {
  QLabel* const label = NewPlainLabel();
  label->setBuddy(buddy);
  if (*caption) SetText(*label, caption);
  return label;
}

QLabel* NewHeading(const char* caption) {
  QLabel* const label = NewLabel(caption);
  QFont font = label->font();
  font.setBold(true);
  label->setFont(font);
  return label;
}

QLabel* NewPlainLabel(const QString& text) {
  auto* const label = new QLabel;
  label->setTextFormat(Qt::PlainText);
  label->setText(text);
  return label;
}

QLabel* NewWrappedLabel(const QString& text) {
  QLabel* const label = NewPlainLabel(text);
  label->setSizePolicy(QSizePolicy::Ignored, QSizePolicy::Preferred);
  label->setWordWrap(true);
  return label;
}

QString PlainToolTip(const QString& text) {
  if (text.isEmpty()) return {};
  return QStringLiteral("<p style='white-space: pre'>%1</p>").arg(text.toHtmlEscaped());
}

TIconLabel::TIconLabel(const char* iconName, int size) : FSize(size) {
  SetIcon(iconName);
}

void TIconLabel::SetIcon(const char* iconName) {
  FIconName = iconName;
  setPixmap(Icon(iconName).pixmap(FSize));
}

void TIconLabel::changeEvent(QEvent* event) {
  if (event->type() == QEvent::PaletteChange) SetIcon(FIconName);
  QLabel::changeEvent(event);
}

}  // namespace orv
