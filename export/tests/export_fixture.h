// Fixture for tests of the export: reads a translated job back as lines and downloaded files.
#pragma once

#include <gmock/gmock.h>

#include <QRegularExpression>

#include "export/testing/export_label.h"
#include "model/testing/widget_fixture.h"
#include "packages/framework/interfaces/role_services.h"
#include "packages/framework/interfaces/services.h"

namespace orv::testing {

using ::testing::Contains;
using ::testing::ElementsAre;
using ::testing::IsEmpty;
using ::testing::Not;

// Stands in for the host's services with a plug-in that offers the other output modes.
class TStandaloneServices : public QObject, public IZelStandaloneQuillanServices {
 public:
  TStandaloneServices() { ApplicationServices = this; }
  ~TStandaloneServices() override { ApplicationServices = nullptr; }

  void* qt_metacast(const char* id) override {
    const bool isOurs = qstrcmp(id, qobject_interface_iid<IZelStandaloneQuillanServices*>()) == 0;
    return isOurs ? static_cast<IZelStandaloneQuillanServices*>(this) : nullptr;
  }
  void RegisterStandalonePlugin(QObject&, const QString&) override {}
  void UnRegisterStandalonePlugin(QObject&) override {}
  QObject* GetStandalonePlugin() const override { return ApplicationServices; }
  QString GetStandalonePluginDescription() const override { return {}; }
};

struct TDownload {
  QString Command;
  QByteArray File;

  QString Name() const { return Command.section(u';', 1).section(u'[', 0, 0); }
};

// Splits the stream into downloads as a printer does: the data ends at ESC ".", and ESC ESC is one
// ESC. Other commands are returned without a file.
inline std::vector<TDownload> DownloadsOf(const TQLBinStream& stream) {
  const QByteArray& bytes = stream.Memory();
  std::vector<TDownload> downloads;
  for (qsizetype at = 0; at < bytes.size();) {
    const qsizetype end = bytes.indexOf("\r\n", at);
    TDownload& download = downloads.emplace_back(QString::fromUtf8(bytes.mid(at, end - at)));
    at = end + 2;
    if (!download.Command.startsWith("d ")) continue;
    EXPECT_EQ(bytes.mid(at, 2), "\x1B.");
    for (at += 2; at < bytes.size() && !(bytes[at] == '\x1B' && bytes[++at] == '.'); ++at)
      download.File += bytes[at];
    EXPECT_EQ(bytes.mid(at, 3), ".\r\n");
    at += 3;
  }
  return downloads;
}

class ExportTest : public ::testing::Test, public TSampleLabel {
 protected:
  // Sets an older processor board than any in the catalogue.
  void UseBoard(int cpuType) {
    {
      QSqlDatabase database = QSqlDatabase::addDatabase("QSQLITE", "altering");
      database.setDatabaseName(QSqlDatabase::database(kDevicesConnection).databaseName());
      ASSERT_TRUE(database.open());
      ASSERT_TRUE(QSqlQuery(database).exec("UPDATE ELECTRONIC SET ELECTRONIC_ID = " +
                                           QString::number(cpuType)));
    }
    QSqlDatabase::removeDatabase("altering");
    UsePrinter(kModel300);
  }

  template <typename Option>
  Option& Fit() {
    auto option = std::make_unique<Option>(&Printer().Options());
    Option& fitted = *option;
    Printer().Options().Add(std::move(option));
    return fitted;
  }

  TzelText& Showing(TZWDeShapeBase& source, const QString& name = "T") {
    TzelText& text = AddText(name, "x");
    Link(text, source);
    return text;
  }
  TzelText& Showing(TzelDatasource& source, const QString& field, const QString& name = "T") {
    TzelText& text = AddText(name, "x");
    Link(text, source, field);
    return text;
  }

  QStringList LinesOf(int element) const {
    const QString& text = Export.GetQuillanText(element);
    EXPECT_TRUE(text.isEmpty() || text.endsWith("\r\n"));
    return text.split("\r\n", Qt::SkipEmptyParts);
  }

  // Translates the label, and returns the lines of the first element.
  QStringList Lines() {
    EXPECT_EQ(Translate(), kExportDone);
    return LinesOf(0);
  }
  // Translates the label, and returns the lines behind the header of the first element.
  QStringList Body() {
    const QStringList lines = Lines();
    return lines.mid(lines.indexOf(QRegularExpression("O .*")) + 1);
  }
  // Translates the label, and returns the lines behind the header of the first element, without the
  // line with the number of labels.
  QStringList Objects() {
    QStringList lines = Body();
    lines.removeLast();
    return lines;
  }
  // Translates the label, and returns the lines of each later element, joined with "|".
  QStringList Updates() {
    Translate();
    QStringList updates;
    for (int i = 1; i < Export.Count(); ++i) updates += LinesOf(i).join(u'|');
    return updates;
  }

  static QString Hidden(const QString& name, const QString& content) {
    return "T:" + name + ";0,0,0,3,3;[I]" + content;
  }
  // Returns the line of a text that was added with AddText or Showing.
  static QString Shown(const QString& content, const QString& name = "T") {
    return "T:" + name + ";10,20,0,3,4;" + content;
  }
};

}  // namespace orv::testing
