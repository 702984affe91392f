// make_manual TEXT.md MANUAL.pdf: creates the manual that the help button opens.
#include <QFile>
#include <QGuiApplication>
#include <QPdfWriter>
#include <QTextBlock>
#include <QTextCursor>
#include <QTextDocument>
#include <iostream>

namespace {

// Adds space around headings, which Qt's Markdown reader does not provide.
void SpaceOut(QTextDocument& document) {
  for (QTextBlock block = document.begin(); block.isValid(); block = block.next()) {
    QTextBlockFormat format = block.blockFormat();
    if (format.headingLevel() == 0) continue;
    format.setTopMargin(18);
    format.setBottomMargin(6);
    QTextCursor(block).setBlockFormat(format);
  }
}

}  // namespace

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QGuiApplication application(argc, argv);
  QFile text(QGuiApplication::arguments().value(1));
  QFile manual(QGuiApplication::arguments().value(2));
  if (!text.open(QIODevice::ReadOnly) || !manual.open(QIODevice::WriteOnly)) {
    std::cerr << "usage: make_manual TEXT.md MANUAL.pdf\n";
    return 1;
  }
  QTextDocument document;
  document.setDefaultFont(QFont(QStringLiteral("Liberation Sans"), 10));
  document.setMarkdown(QString::fromUtf8(text.readAll()));
  SpaceOut(document);

  QPdfWriter writer(&manual);
  writer.setTitle(document.begin().text());
  writer.setPageSize(QPageSize::A4);
  writer.setPageMargins({});
  document.print(&writer);
}
