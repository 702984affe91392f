// Labels and tool tips that never interpret their text as rich text, because it may come from a
// file.
#pragma once

#include <QLabel>

#include "zelcorepluginframework_export.h"

namespace orv {

// Creates a label. `caption` is a translation key. Its shortcut letter moves the focus to `buddy`.
ZELCOREPLUGINFRAMEWORK_EXPORT QLabel* NewLabel(const char* caption, QWidget* buddy = nullptr);
// Makes a label in bold. `caption` is a translation key.
ZELCOREPLUGINFRAMEWORK_EXPORT QLabel* NewHeading(const char* caption);

// Creates a label that shows `text` without translating it.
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
