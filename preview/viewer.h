// Shows a file's picture as large as it fits, and its description below.
#pragma once

#include <QWidget>

#include "preview/file_preview.h"

class QLabel;

namespace orv {

class TfrmViewer : public QWidget {
 public:
  explicit TfrmViewer(QWidget& parent);

  void Show(const TFilePreview& preview);

 private:
  class TPicturePanel;

  TPicturePanel* FPanelEditor;
  QLabel* FNoPreview;
  QLabel* FDescription;
};

}  // namespace orv
