// A line edit that accepts only characters that are allowed in the name of an object.
#pragma once

#include <QLineEdit>

namespace orv {

// Keeps a letter at the start, and then letters, digits and "_", which blanks become.
QString ArrangeNameToConvention(const QString& text);

class TNameEdit : public QLineEdit {
 public:
  TNameEdit();

 protected:
  void keyPressEvent(QKeyEvent* event) override;
};

}  // namespace orv
