#include "preview/label_preview.h"

#include <QMessageBox>
#include <QVBoxLayout>

#include "common/text/translate.h"
#include "preview/viewer.h"

namespace orv {
namespace {

class TzelPreviewHandler : public TFilePreviewHandler {
 public:
  explicit TzelPreviewHandler(QWidget* container) {
    if (!container) return;
    FViewer = new TfrmViewer(*container);
    auto* const layout = new QVBoxLayout(container);
    layout->setContentsMargins({});
    layout->addWidget(FViewer);
  }

  void DoPreview(const QString& filePath) override {
    if (!FViewer) return;
    FViewer->Show({});  // shown if the file cannot be read
    FViewer->show();
    if (const auto preview = ReadFilePreview(filePath)) return FViewer->Show(*preview);
    // The message box is created with `new`, because the file manager may destroy the preview pane
    // with its children while the message is open.
    const QPointer message = new QMessageBox(
        QMessageBox::Information, Tr("Information"),
        QString::asprintf(gettext("file %s is not a valid file"), qUtf8Printable(filePath)),
        QMessageBox::Ok, FViewer);
    message->setTextFormat(Qt::PlainText);
    message->exec();
    delete message;
  }

  void Unload() override {
    if (!FViewer) return;
    FViewer->hide();
    FViewer->Show({});
  }

 private:
  QPointer<TfrmViewer> FViewer;
};

}  // namespace

std::unique_ptr<TComFilePreviewHandler> CreatePreviewHandler() {
  return std::make_unique<TComFilePreviewHandler>(
      [](QWidget* container) { return std::make_unique<TzelPreviewHandler>(container); });
}

}  // namespace orv
