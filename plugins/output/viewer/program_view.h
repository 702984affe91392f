// Shows a printer's program, which can be selected and copied but not changed.
#pragma once

#include <QPlainTextEdit>

namespace orv {

class TProgramView : public QPlainTextEdit {
 public:
  TProgramView();

  // Keeps the scroll position.
  void ShowProgram(const QString& text);

  QSize sizeHint() const override { return {430, 384}; }

 protected:
  bool event(QEvent* event) override;
  void paintEvent(QPaintEvent* event) override;

 private:
  QString FText;
};

}  // namespace orv
