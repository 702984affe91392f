// Labels and tool tips that never take their text for rich text, since it may come from a file.
#pragma once

#include <QLabel>

#include "zelcorepluginframework_export.h"

namespace orv {

// `caption` is a key. Its mnemonic gives the focus to `buddy`.
ZELCOREPLUGINFRAMEWORK_EXPORT QLabel* NewLabel(const char* caption, QWidget* buddy = nullptr);
// The same in bold.
ZELCOREPLUGINFRAMEWORK_EXPORT QLabel* NewHeading(const char* caption);

// These show the text as it is, untranslated.
ZELCOREPLUGINFRAMEWORK_EXPORT QLabel* NewPlainLabel(const QString& text = {});
// Wraps a long text, and never widens its window.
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
