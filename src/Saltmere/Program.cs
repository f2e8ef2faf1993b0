Console.WriteLine("Saltmere");
