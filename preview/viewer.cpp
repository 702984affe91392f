#include "preview/viewer.h"

#include <QDesktopServices>
#include <QGridLayout>
#include <QLabel>
#include <QPainter>
#include <QToolButton>
#include <QUrl>

#include "common/text/translate.h"

namespace orv {

using namespace Qt::StringLiterals;

class TfrmViewer::TPicturePanel : public QWidget {
 public:
  void SetPicture(const QImage& picture) {
    FPicture = picture;
    FScaled = {};
    update();
  }

 protected:
  void paintEvent(QPaintEvent*) override {
    if (FPicture.isNull()) return;
    const QSize fitting = FPicture.size().scaled(size() * devicePixelRatio(), Qt::KeepAspectRatio);
    // The picture is scaled here, because QPainter would omit thin lines.
    if (FScaled.size() != fitting)
      FScaled = FPicture.scaled(fitting, Qt::IgnoreAspectRatio, Qt::SmoothTransformation);
    QRectF target({}, QSizeF(fitting) / devicePixelRatio());
    target.moveCenter(QRectF(rect()).center());
    QPainter(this).drawImage(target.toRect(), FScaled);
  }

 private:
  QImage FPicture;
  QImage FScaled;
};

TfrmViewer::TfrmViewer(QWidget& parent)
    : QWidget(&parent),
      FPanelEditor(new TPicturePanel),
      FNoPreview(new QLabel(Tr("No preview available"))),
      FDescription(new QLabel) {
  setWindowTitle(Tr("Viewer"));
  QFont large = font();
  large.setPixelSize(19);
  FNoPreview->setFont(large);
  FDescription->setObjectName(u"laDescription"_s);
  FDescription->setTextFormat(Qt::PlainText);
  FDescription->setWordWrap(true);
  FDescription->setAlignment(Qt::AlignLeft | Qt::AlignTop);
  FDescription->setMargin(4);
  FDescription->setMinimumHeight(50);
  FDescription->setMaximumHeight(150);

  auto* const logo = new QToolButton;
  logo->setAutoRaise(true);
  logo->setIcon(QIcon(u":/preview/orvlabel.svg"_s));
  logo->setIconSize({32, 32});
  logo->setCursor(Qt::PointingHandCursor);
  logo->setToolTip(Tr("orv Homepage"));
  connect(logo, &QToolButton::clicked,
          [] { QDesktopServices::openUrl(QUrl(u"https://www.orv.example/"_s)); });

  auto* const layout = new QGridLayout(this);
  layout->setContentsMargins({});
  layout->setSpacing(0);
  layout->addWidget(FPanelEditor, 0, 0);
  layout->addWidget(FNoPreview, 0, 0, Qt::AlignCenter);
  layout->addWidget(logo, 0, 0, Qt::AlignRight | Qt::AlignBottom);
  layout->addWidget(FDescription, 1, 0);
  layout->setRowStretch(0, 1);
}

void TfrmViewer::Show(const TFilePreview& preview) {
  FPanelEditor->SetPicture(preview.Picture);
  FNoPreview->setVisible(preview.Picture.isNull());
  FDescription->setText(preview.Description.value_or(QString()).trimmed());
  FDescription->setVisible(preview.Description.has_value());
}

}  // namespace orv
