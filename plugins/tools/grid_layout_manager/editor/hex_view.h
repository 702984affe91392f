// Shows bytes as hexadecimal numbers and as characters, sixteen in a row behind their offset.
#pragma once

#include <QTableView>

namespace orv::layouts {

class THexModel;

class THexView : public QTableView {
 public:
  THexView();

  void SetBytes(QByteArray bytes);

 private:
  THexModel* FModel;
};

}  // namespace orv::layouts
