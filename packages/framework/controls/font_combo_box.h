// The fonts of the font manager, the printers' resident ones among them, each in its own face.
// `textActivated` tells that the user has chosen.
#pragma once

#include <QComboBox>

#include "zelcorepluginframework_export.h"

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelFontComboBox : public QComboBox {
  Q_OBJECT

 public:
  explicit TzelFontComboBox(QWidget* parent = nullptr);

  QString FontName() const { return currentText(); }
  // A name that the list lacks is offered too, until the next one is set.
  void SetFontName(const QString& name);

 private:
  bool FHasExtraName = false;  // as the first item
};

}  // namespace orv
