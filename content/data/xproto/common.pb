// Script messages that may come in protocol-buffer form. The enum gives messages their numbers, by their names.
syntax = "proto3";

message Numbers {
  enum Opcode {
    NONE = 0;
    B2C_GET_SERVER_TIME = 602;
    B2C_COMMON_GM = 702;
    M2C_COMMON_ERROR = 3601;
    M2C_COMMON_GM = 3606;
  }
}

message B2C_GET_SERVER_TIME {
  int32 server_time = 1;
  int32 timezone = 2;
  int32 ping_interval = 3;
  int32 rsp_code_id = 4;
  string ntime_str = 5;
}

message B2C_COMMON_GM {
  string data = 1;
}

message M2C_COMMON_GM {
  string data = 1;
}

message M2C_COMMON_ERROR {
  int32 ropcode = 1;
  int32 err_id = 2;
  string err_params = 3; // a JSON object
}
