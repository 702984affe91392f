#include <gmock/gmock.h>

#include <QFile>
#include <QImage>
#include <QRegularExpression>

#include "container/engine/label/label_file.h"
#include "model/base/errors.h"
#include "model/document/groups/group.h"
#include "model/testing/document_fixture.h"
#include "model/testing/full_label.h"
#include "model/testing/sample_objects.h"

namespace orv::testing {
namespace {

using enum TzelSaveLoadStep;
using ::testing::HasSubstr;
using ::testing::StartsWith;

class FileTest : public DocumentTest {
 protected:
  FileTest() { RegisterSampleObjects(); }

  static TLabelEntries EntriesOf(TzelObjectsDB& document) {
    TLabelEntries entries;
    entries.DBObjects = entries.LayoutProperties = entries.Devices = entries.History = "";
    entries.UserSettings = entries.DBConnections = entries.CompoundPrompts = "";
    document.DoSave(entries);
    return entries;
  }
  // Returns a layout with these objects on a single layer.
  static TLabelEntries Layout(const std::string& objects) {
    TLabelEntries entries;
    entries.DBObjects = "<zelLayout><Layer><os>" + objects + "</os></Layer></zelLayout>";
    return entries;
  }
  QImage PreviewOfFile() {
    Reload();
    const auto file = TzelSFS::OpenReadZelFile(HostPath(Document.FileName()));
    return QImage::fromData(QByteArray::fromStdString(*TzelSFS::GetPreviewPicture(*file)));
  }
};

TEST_F(FileTest, LayersObjectsAndTheActiveLayerComeBack) {
  Add<TSampleObject>(&Add<TzelGroup>(&Add<TzelGroup>())).SetName("Deep");
  Document.SetActiveLayer(Document.GetLayer(Document.CreateNewLayer()));
  Add<TSampleText>().SetText(" \r\n\x1D ");

  const auto loaded = Reload();
  EXPECT_EQ(loaded->GetActiveLayer(), loaded->GetLayer(1));
  EXPECT_EQ(loaded->WidgetList().GetItem(0).GetText(), " \r\n\x1D ");
  EXPECT_EQ(Named<TzelGroup>(*loaded, "Group1").GetBounds(),
            Named<TSampleObject>(*loaded, "Deep").GetBounds());
  EXPECT_EQ(loaded->Corrections(), TzelCorrections());
  EXPECT_FALSE(loaded->IsModified());
  EXPECT_EQ(Errors, QStringList());
}

TEST_F(FileTest, EveryObjectIsSavedAgainAsItWasLoaded) {
  FillLabel(Document, Folder.Path());
  // Removes what changes with every save: the attributes of the root element, and the identifiers
  // of device options.
  const auto contentOf = [](const std::optional<std::string>& entry) {
    return QString::fromStdString(entry->substr(entry->find('>', entry->find("<zel"))))
        .remove(QRegularExpression("<DeviceOptions [^>]*>"))
        .split("><");
  };
  const TLabelEntries second = EntriesOf(*Reload());
  const TLabelEntries first = EntriesOf(Document);
  EXPECT_EQ(Errors, QStringList());
  for (const auto entry :
       {&TLabelEntries::DBObjects, &TLabelEntries::LayoutProperties, &TLabelEntries::UserSettings,
        &TLabelEntries::Devices, &TLabelEntries::DBConnections, &TLabelEntries::CompoundPrompts}) {
    const QStringList before = contentOf(first.*entry);
    const QStringList after = contentOf(second.*entry);
    const auto index = std::ranges::mismatch(before, after).in1 - before.begin();
    EXPECT_EQ(after.mid(index - 8, 12), before.mid(index - 8, 12));
  }
}

TEST_F(FileTest, SavingAddsTheExtensionAndMakesOneBackup) {
  Document.SetFileName(PathOf("label"));
  Document.Save(false);
  EXPECT_EQ(Document.FileName(), PathOf("label"));
  EXPECT_TRUE(QFile::exists(PathOf("label.zel")));
  Document.Save(true);
  EXPECT_TRUE(QFile::remove(PathOf("label.bak")));
  Document.Save(true);
  EXPECT_FALSE(QFile::exists(PathOf("label.bak")));

  Document.SetFileName(PathOf("missing.zel"));
  EXPECT_THROW(Document.Load(), EzelException);
  EXPECT_TRUE(Document.IsModified());
}

TEST_F(FileTest, HooksRunAroundEveryEntryInItsOrderAndCannotLoadAgain) {
  QString order;
  Document.OnAfterSave = [&](auto&, pugi::xml_node root, auto) {
    order += QString(root.name()) + ' ';
  };
  Reload();
  EXPECT_EQ(order, "zelDevices zelUserSettings zelLayoutProperties zelHistory zelLayout ");

  order.clear();
  Document.OnBeforeLoad = [&](TzelObjectsDB& sender, pugi::xml_node root, auto) {
    order += QString(root.name()) + ' ';
    EXPECT_EQ(sender.Load(), kAlreadyLoading);
  };
  EXPECT_EQ(Document.Load(), kLoaded);
  EXPECT_EQ(order, "zelHistory zelLayoutProperties zelUserSettings zelDevices zelLayout ");
}

TEST_F(FileTest, DamagedEntriesGiveTheirResults) {
  const struct {
    std::optional<std::string> TLabelEntries::*Entry;
    std::optional<std::string> Text;
    int Result;
    int Reports;
  } cases[] = {{&TLabelEntries::DBObjects, std::nullopt, kNoLayout, 0},
               {&TLabelEntries::DBObjects, "<zelLayout>", kLayoutIsNoXML, 1},
               {&TLabelEntries::DBObjects, "<other/>", kLayoutHasNoRoot, 0},
               {&TLabelEntries::LayoutProperties, "<", kLoaded, 1},
               {&TLabelEntries::History, "<", kLoaded, 1},
               {&TLabelEntries::History, "<other/>", kLoadRefused, 0}};
  for (const auto& [entry, text, result, reports] : cases) {
    TLabelEntries entries = EntriesOf(Document);
    entries.*entry = text;
    Errors.clear();
    EXPECT_EQ(NewDocument()->DoLoad(entries), result) << text.value_or("");
    EXPECT_EQ(Errors.size(), reports) << text.value_or("");
  }
}

TEST_F(FileTest, TellsWhatIsWrongWithTheLayoutOfAFile) {
  Document.SetFileName(PathOf("damaged.zel"));
  Document.Save(false);
  TzelSFS file;
  file.SetFilename(HostPath(Document.FileName()));
  file.DBObjects = "<zelLayout><ActiveL>&lt;1</ActiveL></Layer>";
  ASSERT_TRUE(file.SaveLayout(false));
  const auto loaded = NewDocument();
  loaded->SetFileName(Document.FileName());
  EXPECT_EQ(loaded->Load(), kLayoutIsNoXML);
  EXPECT_EQ(Errors, QStringList{"Start-end tags mismatch"});
}

TEST_F(FileTest, NoObjectIsLostUnreported) {
  const auto loaded = NewDocument();
  EXPECT_EQ(
      loaded->DoLoad(Layout("<o Class='TzelFuture'><Name>New</Name></o><o/><o Class='TzelLayer'/>"
                            "<o Class='TSampleObject'><Name>Half</Name><Broken/></o>")),
      kLoaded);
  ASSERT_EQ(Errors.size(), 4);
  EXPECT_EQ(Errors[0], "Object 'New' of class 'TzelFuture' is unknown and was left out");
  EXPECT_EQ(Named<TSampleObject>(*loaded, "Half").ErrText(), "broken");
  EXPECT_EQ(loaded->GetObjectDBCount(), 1);
}

TEST_F(FileTest, OldElementNamesAreReadAndNestingIsBounded) {
  constexpr int kDepth = 20000;
  const QString nested =
      QString("<Element Class='TZWDeGroup'><Name>G</Name><Elements>").repeated(kDepth) +
      QString("</Elements></Element>").repeated(kDepth);
  const auto loaded = NewDocument();
  EXPECT_EQ(loaded->DoLoad(Layout(nested.toStdString())), kLoaded);
  EXPECT_EQ(Named<TzelGroup>(*loaded, "G").ItemCount(), 1);
  EXPECT_EQ(Errors.size(), 1);
}

TEST_F(FileTest, OldVersionsGetTheirCorrections) {
  const struct {
    int Release, Build;
    TzelCorrections Expected;
  } cases[] = {{2, 10, {true, true, true, true}},
               {2, 12, {false, true, true, true}},
               {2, 16, {false, false, false, true}},
               {2, 17, {}},
               {3, 5, {}}};
  for (const auto& [release, build, expected] : cases) {
    Document.Host() = {
        .HostVerMin = 0, .HostVerRelease = release, .HostVerBuild = build, .HostOEM = {}};
    TLabelEntries entries = EntriesOf(Document);
    TzelObjectsDB loaded;
    loaded.DoLoad(entries);
    EXPECT_EQ(loaded.Corrections(), expected) << build;
    entries.History = "damaged";
    loaded.DoLoad(entries);
    EXPECT_EQ(loaded.Corrections(), expected) << build;
    entries.History.reset();
    loaded.DoLoad(entries);
    EXPECT_EQ(loaded.Corrections(), (TzelCorrections{true, true, false, true}));
  }
}

TEST_F(FileTest, ACorrectionMovesATurnedPackageButACopyGetsNone) {
  auto& text = Add<TSampleText>();
  text.Rotation2(90);
  TzelObjectsDB other;
  TLabelEntries entries = EntriesOf(Document);
  entries.History.reset();
  other.DoLoad(entries);
  EXPECT_NEAR(other.WidgetList().GetItem(0).GetRotatedBounds().Center().x,
              text.GetBounds().Center().x, 0.01);

  other.Assign(Document, false);
  EXPECT_EQ(XmlOf(other.WidgetList().GetItem(0)), XmlOf(text));
  Document.LayoutProperties().SetWidth(70);
  other.Assign(Document, true);
  EXPECT_EQ(other.GetLayerCount(), 0);
  EXPECT_EQ(other.LayoutProperties().Width(), 70);
}

TEST_F(FileTest, TheVersionCheckSeesTheLastSaveAndCanRefuseIt) {
  Document.Host().HostOEM = "Maker";
  Document.LayoutProperties().SetWidth(70);
  TzelObjectsDB other;
  other.CreateNewLayer();
  other.OnVersionCheck = [](auto&, const TzelHostIdentity& savedBy) {
    return savedBy.HostOEM != "Maker";
  };
  EXPECT_EQ(other.DoLoad(EntriesOf(Document)), kLoadRefused);
  EXPECT_EQ(other.GetLayerCount(), 1);
  EXPECT_EQ(other.LayoutProperties().Width(), 100);
}

TEST_F(FileTest, TheHistoryTellsOfTheLastSaveWithoutLoading) {
  Add<TSampleObject>();
  Document.LayoutProperties().SetWidth(70.5);
  const auto loaded = Reload();
  pugi::xml_document tree;
  TzelHistory history;
  history.DoLoadFromXMLNode(
      GetPreviewInfos(*TzelSFS::OpenReadZelFile(HostPath(Document.FileName())), tree));
  EXPECT_THAT(history.GetLabelSize().toStdString(), StartsWith("70.5 x 50 "));
  EXPECT_EQ(history.GetNbOfObjects(), "1");
  EXPECT_EQ(history.GetHaveDB(), "No");
  EXPECT_EQ(history.GetModified().left(8), history.GetCreated().left(8));

  // A loaded document's entries state the version 0 until the history has been written.
  const TLabelEntries again = EntriesOf(*loaded);
  EXPECT_THAT(*again.Devices, HasSubstr(R"(HostVerMaj="0")"));
  EXPECT_THAT(*again.DBObjects, HasSubstr(R"(HostVerMaj="1")"));
  EXPECT_EQ(loaded->History().Count(), 2);
}

TEST_F(FileTest, TheTimeOfASaveCountsDaysWithEitherSeparator) {
  Document.SetFormatSettings(TFormatSettings::FromLocale(QLocale("de_DE")));
  Document.History().DoLoadFromXMLNode(TParsed("<h><os><o>Modified=36526,75</o></os></h>"));
  EXPECT_THAT(Document.History().GetModified().toStdString(),
              ::testing::MatchesRegex("01.01.(20)?00 18:00:00"));
}

TEST_F(FileTest, ThePreviewHasThePagesProportions) {
  TzelLayoutProperties& layout = Document.LayoutProperties();
  layout.SetPageWidth(200);
  layout.SetPageHeight(100);
  Document.UserSettings().SetLabelColor(clLime);
  const QImage portrait = PreviewOfFile();
  EXPECT_EQ(portrait.size(), QSize(1000, 500));
  EXPECT_EQ(portrait.pixelColor(5, 5), QColor(Qt::green));
  EXPECT_FALSE(portrait.hasAlphaChannel());
  layout.SetLayoutOrientation(TzelLayoutOrientation::zelLayLandscape);
  EXPECT_EQ(PreviewOfFile().size(), QSize(500, 1000));
  layout.SetPageHeight(0);
  EXPECT_EQ(PreviewOfFile().size(), QSize(1, 1000));
}

}  // namespace
}  // namespace orv::testing
