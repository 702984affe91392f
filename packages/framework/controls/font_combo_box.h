// A list of the font manager's fonts, the printers' resident ones included, each in its own
// typeface. `textActivated` is emitted when the user has chosen.
#pragma once

#include <QComboBox>

#include "zelcorepluginframework_export.h"

namespace orv {

class ZELCOREPLUGINFRAMEWORK_EXPORT TzelFontComboBox : public QComboBox {
  Q_OBJECT

 public:
  explicit TzelFontComboBox(QWidget* parent = nullptr);

  QString FontName() const { return currentText(); }
  // Selects the font. A name that is not in the list is added to it until another font is set.
  void SetFontName(const QString& name);

 private:
  bool FHasExtraName = false;  // whether the first item is a name that is not in the list
};

}  // namespace orv
