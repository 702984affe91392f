// Labels and tool tips that never take their text for rich text, since it may come from a file.
#pragma once

#include <QLabel>

#include "zelcorepluginframework_export.h"

namespace orv {

// Makes a label. `caption` is a translation key, whose mnemonic gives the focus to `buddy`.
ZELCOREPLUGINFRAMEWORK_EXPORT QLabel* NewLabel(const char* caption, QWidget* buddy = nullptr);
// Makes a label in bold. `caption` is a translation key.
ZELCOREPLUGINFRAMEWORK_EXPORT QLabel* NewHeading(const char* caption);

// Makes a label that shows `text` as it is, untranslated.
ZELCOREPLUGINFRAMEWORK_EXPORT QLabel* NewPlainLabel(const QString& text = {});
// Makes a label that wraps its untranslated text, and never widens its window.
ZELCOREPLUGINFRAMEWORK_EXPORT QLabel* NewWrappedLabel(const QString& text = {});
ZELCOREPLUGINFRAMEWORK_EXPORT QString PlainToolTip(const QString& text);

// Shows an icon in the colours of the present style, also after that has changed.
class ZELCOREPLUGINFRAMEWORK_EXPORT TIconLabel : public QLabel {
 public:
  TIconLabel(const char* iconName, int size);

  void SetIcon(const char* iconName);

 protected:
  void changeEvent(QEvent* event) override;

 private:
  const char* FIconName;
  int FSize;
};

}  // namespace orv
