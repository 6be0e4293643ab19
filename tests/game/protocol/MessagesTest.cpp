/*
 * Checks the socket messages against what their peers rely on: the schema, the bytes, and the ids
 * under which they are sent. Messages are built from text through the descriptors that protobuf
 * generates, so tests can walk all listed proto files without naming each type. On top of that
 * come the helpers in Msg for comparing, hashing, printing and reading, and ProtoDic, which has to
 * be set up before a message can be sent. The last test has protoc itself read the bytes.
 */
#include "game/protocol/Messages.h"

#include <google/protobuf/descriptor.pb.h>
#include <google/protobuf/text_format.h>

#include "engine/io/Files.h"
#include "game/network/VGameNetwork.h"
#include "game/protocol/ProtoDic.h"
#include "protocol/internal.pb.h"
#include "protocol/misc.pb.h"
#include "protocol/tour.pb.h"

namespace {
namespace protobuf = google::protobuf;
using Field = protobuf::FieldDescriptor;

// Each size is the length in bytes of the file's own encoded descriptor. The list also decides
// which files oneOfEach walks, so a new proto file needs an entry to be covered.
const std::pair<const char*, size_t> descriptorSizes[] = {
    {"ad.proto", 273},     {"admin.proto", 123},    {"bag.proto", 1361},   {"fight.proto", 5728},
    {"friend.proto", 476}, {"gm.proto", 235},       {"guild.proto", 1291}, {"internal.proto", 2065},
    {"login.proto", 1525}, {"mail.proto", 345},     {"misc.proto", 798},   {"rank.proto", 272},
    {"tour.proto", 933},   {"userdata.proto", 2164}};

const protobuf::DescriptorPool& pool() { return *protobuf::DescriptorPool::generated_pool(); }

// The prototype belongs to the factory and must not be changed or deleted. New makes a separate
// message of the same type, which the caller owns.
std::unique_ptr<Msg::Message> make(Proto::MessageType type) {
    return std::unique_ptr<Msg::Message>(protobuf::MessageFactory::generated_factory()->GetPrototype(type)->New());
}

// The name is given without its package and must exist in msg. A mistake in the fields fails the
// test but still returns a message, so the caller goes on.
std::unique_ptr<Msg::Message> written(const std::string& name, const std::string& fields) {
    auto message = make(pool().FindMessageTypeByName("msg." + name));
    EXPECT_TRUE(protobuf::TextFormat::ParseFromString(fields, message.get()));
    return message;
}

std::string hex(const std::string& bytes) {
    List<std::string> pairs;
    // Reading as unsigned char keeps bytes from 80 up positive, so that FF does not turn into a
    // negative number.
    for (unsigned char byte : bytes) pairs.push_back(Format("{0:X2}", int{byte}));
    return Join(pairs, " ");
}

// Every field with a value that is not its default, and every list with two.
std::string everyField(Proto::MessageType type) {
    std::string text;
    for (int i = 0; i < type->field_count(); ++i) {
        const Field& field = *type->field(i);
        // The negated field number, such as -3 for field 3, differs between the fields of a
        // message, so values that end up in the wrong field are noticed.
        std::string value = std::to_string(-field.number());
        if (field.cpp_type() == Field::CPPTYPE_BOOL) value = "true";
        // Each of the two characters takes three bytes in UTF-8, so a length counted in characters
        // would not match the bytes.
        if (field.cpp_type() == Field::CPPTYPE_STRING) value = "\"小屋\"";
        // This follows nested messages to the end, so a message type that contained itself would
        // never finish.
        if (field.message_type()) value = "{" + everyField(field.message_type()) + "}";
        for (int n = field.is_repeated() ? 2 : 1; n > 0; --n) text += field.name() + ": " + value + " ";
    }
    return text;
}

List<std::unique_ptr<Msg::Message>> oneOfEach() {
    List<std::unique_ptr<Msg::Message>> all;
    for (auto& [name, size] : descriptorSizes) {
        const auto& file = *pool().FindFileByName(name);
        // Only the messages at the top level of a file are listed here. Nested ones are reached
        // through the fields that use them.
        for (int i = 0; i < file.message_type_count(); ++i)
            all.push_back(written(file.message_type(i)->name(), everyField(file.message_type(i))));
    }
    return all;
}

struct SocketMessages : Game {};
}  // namespace

TEST_F(SocketMessages, AreDescribedAsTheServersKnowThem) {
    for (auto& [name, size] : descriptorSizes) {
        protobuf::FileDescriptorProto described;
        pool().FindFileByName(name)->CopyTo(&described);
        EXPECT_EQ(described.ByteSizeLong(), size) << name << " has changed, and its peers read the old one";
    }
    EXPECT_EQ(pool().FindEnumTypeByName("msg.ErrorCode")->value_count(), 74);
    EXPECT_EQ(pool().FindEnumTypeByName("msg.MsgID")->value_count(), 129);
    EXPECT_EQ(pool().FindEnumTypeByName("msg.ReasonCode")->value_count(), 23);
}

TEST_F(SocketMessages, AllComeBackAsTheyWereWritten) {
    for (auto& message : oneOfEach()) {
        SCOPED_TRACE(message->GetTypeName());
        const std::string bytes = Msg::WriteTo(*message);
        auto again = make(message->GetDescriptor());
        // A message with nothing set prints as empty braces and hashes to 1, the value on which
        // the sums further down build.
        EXPECT_EQ(Msg::ToString(*again), "{ }");
        EXPECT_EQ(Msg::GetHashCode(*again), 1);
        // The extra field is dropped on reading: the copy equals the original, has the same hash
        // and writes the same bytes as without it.
        Msg::MergeFrom(*again, bytes + "\xF8\x07\x01");  // and a field that nobody knows
        EXPECT_TRUE(Msg::Equals(*again, *message));
        EXPECT_EQ(Msg::GetHashCode(*again), Msg::GetHashCode(*message));
        EXPECT_EQ(Msg::WriteTo(*again), bytes);
        EXPECT_EQ(Msg::CalculateSize(*again), std::ssize(bytes));
    }
}

TEST_F(SocketMessages, HaveTheBytesThatPeersExpect) {
    // The rows cover the places where encoders tend to differ. In FightInfo the list is packed
    // into 0B, or 11, bytes: one for 1 and ten for -1. A distance of 150 becomes 96 01, since 0x16
    // + 1 * 128 is 150. A negative zero is left out like any default, yet the wind around it is
    // still written as 1A 00, and an empty string within a list keeps its place as 12 00.
    const std::array<const char*, 3> cases[] = {
        {"FightInfo", "infos: [1, -1]", "0A 0B 01 FF FF FF FF FF FF FF FF FF 01"},
        {"HitActionMsg", "mode: ADJ_BALL adjBall {ballId: 3 spinH: 0.5}", "08 01 22 07 08 03 15 00 00 00 3F"},
        {"HitActionMsg", "mode: ROUND_START roundStart {ballId: 2 ballPos {x: 1}}", "08 07 52 06 28 02 32 02 08 01"},
        {"HitStartRsp", "wind {x: -0.0}", "1A 00"},
        {"HitResultReq", "result: Normal distance: 150 putt: true hitter: 'abc'",
         "08 02 10 96 01 20 01 3A 03 61 62 63"},
        {"RoomCmdReq", "cmd: ExtraDraw", "08 0D"},
        {"FightFinishRsp", "reason: Timeout roomid: 1", "10 02 50 01"},
        {"FriendFightReq", "mode: CancelAll", "08 06"},
        {"BonusUploadReq", "data {} is_new_record: true", "0A 00 20 01"},
        {"BroadcastRsp", "params: ['', 'a']", "12 00 12 01 61"},
        {"RankInfo", "uid: 'a' rank: 3 trophy: 4", "0A 01 61 18 03 20 04"},
        {"GmReq", "TargetServerTypes: [1, 2]", "22 02 01 02"},
        {"AdItem", "referenceEcpm: 1.5", "19 00 00 00 00 00 00 F8 3F"},
        {"UserData", "fightInfo {} changeNameNum: 1", "8A 01 00 88 02 01"},
        {"LoginReq", "clientid: 'abc' version: 7", "0A 03 61 62 63 28 07"},
        {"MailCollectRsp", "idlist: 'a'", "12 01 61"},
        {"ChestOpenReq", "id: 7 mode: Buy", "08 07 10 02"},
        {"FbIdToUidReq", "facebookids: ['', '7']", "0A 00 0A 01 37"},
        {"GuildFindReq", "level {min: 1 max: 5}", "22 04 08 01 10 05"},
        {"TransferMsg", "serverId: 's1' uid: 'u1'", "22 02 73 31 2A 02 75 31"},
        {"ErrorMsg", "code: ERR_BONUS_NO_AWARD", "08 B0 02"},
    };
    for (auto& [name, fields, bytes] : cases) EXPECT_EQ(hex(Msg::WriteTo(*written(name, fields))), bytes) << name;
}

TEST_F(SocketMessages, AreComparedHashedAndPrintedByTheirValues) {
    // NaN differs from every number including itself, so two messages that hold it are unequal,
    // while one object still equals itself.
    auto broken = written("Wind", "x: nan");
    EXPECT_TRUE(Msg::Equals(*broken, *broken));
    EXPECT_FALSE(Msg::Equals(*broken, *written("Wind", "x: nan")));
    EXPECT_TRUE(Msg::Equals(*written("Wind", "x: -0.0"), *written("Wind", "")));
    EXPECT_FALSE(Msg::Equals(*written("Ball", "id: 1"), *written("Item", "id: 1")));
    // A nested message that is set but empty is not the same as one that is absent.
    EXPECT_FALSE(Msg::Equals(*written("SyncTourRsp", "tour {}"), *written("SyncTourRsp", "")));

    auto wind = written("Wind", "x: 2");
    // Negative zero counts as unset, so merging it leaves x at 2, and only z is taken over.
    Msg::MergeFrom(*wind, *written("Wind", "x: -0.0 z: 3"));
    EXPECT_EQ(Msg::ToString(*wind), R"({ "x": 2, "z": 3 })");

    // A hash starts at 1 and is combined with each set field by exclusive or. The empty tour
    // hashes to 1, and 1 ^ 1 is 0. The two bytes give (23 * 31 + 1) * 31 + 2 = 22136, and 1 ^
    // 22136 is 22137.
    EXPECT_EQ(Msg::GetHashCode(*written("SyncTourRsp", "tour {}")), 0);
    EXPECT_EQ(Msg::GetHashCode(*written("TransferMsg", R"(data: "\1\2")")), 22137);
    // Enums print by name and 64-bit numbers in quotes. The quote and the brace inside the first
    // string must not be taken for the structure around them.
    EXPECT_EQ(Msg::ToString(*written("Mail", R"(type: Player time: 5 attachments {} params: ["a\", {", "b"])")),
              R"({ "type": "Player", "time": "5", "attachments": { }, "params": [ "a\", {", "b" ] })");
}

TEST_F(SocketMessages, CutAndRandomBytesRaiseAnErrorOrAreRead) {
    int refused = 0;
    for (auto& message : oneOfEach()) {
        const std::string whole = Msg::WriteTo(*message);
        // Even rounds cut the bytes at a random place, and odd rounds overwrite as many random
        // bytes as the round's number. A message without bytes is left out, since there would be
        // no position to choose.
        for (int i = 0; i < 20 && !whole.empty(); ++i) {
            auto somewhere = [&] { return static_cast<size_t>(Random::Range(0, static_cast<int>(whole.size()))); };
            std::string bytes = i % 2 ? whole : whole.substr(0, somewhere());
            for (int n = 0; i % 2 && n < i; ++n) bytes[somewhere()] = static_cast<char>(Random::Range(0, 256));
            try {
                Msg::MergeFrom(*make(message->GetDescriptor()), bytes);
            } catch (const Error&) {
                ++refused;
            }
        }
    }
    EXPECT_GT(refused, 1000);
    // The length is given because the text ends in a zero byte, which a plain literal would lose.
    // That zero stands where the next field's tag belongs, and protobuf has no field 0.
    EXPECT_THROW(Msg::Parse<Msg::PingMsg>(std::string("\x08\x01\0", 3)), Error);
}

TEST_F(SocketMessages, AreSentUnderTheirIdOnceThatIsKnown) {
    using Proto::ProtoDic;
    auto request = written("SetAvatarReq", "id: 12");
    // Until Setup has run, sending logs the type and returns empty bytes, and looking up an id
    // throws. These checks therefore have to come before Setup.
    EXPECT_EQ(VGameNetwork::SendMessage(*request), "");
    EXPECT_TRUE(Logged("Wrong proto type! SetAvatarReq"));
    EXPECT_FALSE(ProtoDic::GetMessageParser(request->GetDescriptor()));
    EXPECT_THROW(ProtoDic::GetProtoTypeByProtoId(355), Error);

    ProtoDic::Setup();
    // The id goes first in two bytes, low byte first: 63 01 is 0x63 + 1 * 256 = 355. The message
    // itself follows as 08 0C for id 12.
    EXPECT_EQ(hex(VGameNetwork::SendMessage(*request)), "63 01 08 0C");
    EXPECT_EQ(ProtoDic::GetProtoTypeByProtoId(291)->name(), "HitActionMsg");
    EXPECT_FALSE(ProtoDic::ContainProtoType(Msg::UserData::descriptor()));
    int ids = 0;
    for (int id = 0; id < 1000; ++id) {
        if (!ProtoDic::ContainProtoId(id)) continue;
        // Going from id to type and back must return the same id, so no two ids share a type. The
        // 129 found equals the number of values in MsgID.
        EXPECT_EQ(ProtoDic::GetProtoIdByProtoType(ProtoDic::GetProtoTypeByProtoId(id)), id);
        ++ids;
    }
    EXPECT_EQ(ids, 129);
}

TEST_F(SocketMessages, AreReadByTheProtocolCompiler) {
    Files::Write(dataFolder + "/bytes", Msg::WriteTo(*written("BonusOpenRsp", "code: ERR_FAIL data {cost_time: 300}")));
    // The include path is relative, so the test must start in the folder that holds game/protocol,
    // with protoc on the search path.
    const std::string command = "protoc -Igame/protocol --decode=msg.BonusOpenRsp tour.proto";
    ASSERT_EQ(std::system(Format("{0} < {1}/bytes > {1}/text", command, dataFolder).c_str()), 0);
    EXPECT_EQ(Files::Read(dataFolder + "/text"), "code: ERR_FAIL\ndata {\n  cost_time: 300\n}\n");
}
