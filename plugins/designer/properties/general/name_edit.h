// A line edit that accepts only characters that are allowed in the name of an object.
#pragma once

#include <QLineEdit>

namespace orv {

// Makes a valid name of the text: a letter, followed by letters, digits and "_". Blanks become "_",
// and other characters are removed.
QString ArrangeNameToConvention(const QString& text);

class TNameEdit : public QLineEdit {
 public:
  TNameEdit();

 protected:
  void keyPressEvent(QKeyEvent* event) override;
};

}  // namespace orv
