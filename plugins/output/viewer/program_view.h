// Shows a printer's program, which can be selected and copied but not changed.
#pragma once

#include <QPlainTextEdit>

#include "plugins/output/shared/editing_keys.h"

namespace orv {

class TProgramView : public TKeepsEditingKeys<QPlainTextEdit> {
 public:
  TProgramView();

  // Shows the program without changing the scroll position.
  void ShowProgram(const QString& text);

  QSize sizeHint() const override { return {430, 384}; }

 protected:
  void paintEvent(QPaintEvent* event) override;

 private:
  QString FText;
};

}  // namespace orv
